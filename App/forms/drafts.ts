import { NavigationContext, NavigationRouteContext } from '@react-navigation/native';
import { useContext, useEffect, useState } from 'react';
import { I18n } from '@/i18n';
import type { FormDefinition, FormField } from '@/services/forms/records';

type Typed = ReadonlyMap<string, Pick<FormField, 'inputValue' | 'isEdited'>>;
/** Only in memory, because they include passwords. */
const drafts = new Map<string, { locale: string; typed: Typed }>();

const nameOf = (step: number, { name = '' }: FormField) => `${step} ${name}`;

const draftOf = (key: string) => ({
  save({ steps = [] }: FormDefinition) {
    const typedFields = steps.flatMap(({ fields = [] }, step) =>
      fields
        .filter(({ isEdited }) => isEdited)
        .map(({ inputValue, ...field }) => [nameOf(step, field), { inputValue, isEdited: true }] as const),
    );
    drafts.set(key, { locale: I18n.locale, typed: new Map(typedFields) });
  },
  /** If the form was started in another language, fills in what was typed there and returns true. */
  restore(form: FormDefinition) {
    const draft = drafts.get(key);
    if (!draft || draft.locale === I18n.locale) return false;
    draft.locale = I18n.locale;
    for (const [i, step] of (form.steps ?? []).entries())
      step.fields = step.fields?.map((field) => ({ ...field, ...draft.typed.get(nameOf(i, field)) }));
    return true;
  },
});
export type FormDraft = ReturnType<typeof draftOf>;

/**
 * Keeps what was typed into a form until its screen closes, because a change of language rebuilds all screens and their
 * forms.
 */
export function useDraft(formId: string): FormDraft | undefined {
  const route = useContext(NavigationRouteContext);
  const navigation = useContext(NavigationContext);
  const key = route && `${route.key} ${formId}`;
  const [draft] = useState(() => (key ? draftOf(key) : undefined));
  useEffect(
    () => (key ? navigation?.addListener('beforeRemove', () => drafts.delete(key)) : undefined),
    [key, navigation],
  );
  return draft;
}
