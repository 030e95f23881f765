import { NavigationContext, NavigationRouteContext } from '@react-navigation/native';
import { useContext, useEffect, useState } from 'react';
import { I18n } from '@/i18n';
import type { FormDefinition, FormField } from '@/services/forms/records';

type Typed = ReadonlyMap<string, Pick<FormField, 'inputValue' | 'isEdited'>>;
/** In memory alone: there are passwords among them. */
const drafts = new Map<string, { locale: string; typed: Typed }>();

const nameOf = (step: number, { name = '' }: FormField) => `${step} ${name}`;

const draftOf = (key: string) => ({
  keep({ steps = [] }: FormDefinition) {
    const typed = steps.flatMap(({ fields = [] }, step) =>
      fields
        .filter(({ isEdited }) => isEdited)
        .map(({ inputValue, ...field }) => [nameOf(step, field), { inputValue, isEdited: true }] as const),
    );
    drafts.set(key, { locale: I18n.locale, typed: new Map(typed) });
  },
  /** Returns whether the form was started in another language, and has received what was typed there. */
  restore(form: FormDefinition) {
    const draft = drafts.get(key);
    if (!draft || draft.locale === I18n.locale) return false;
    draft.locale = I18n.locale;
    for (const [i, step] of (form.steps ?? []).entries())
      step.fields = step.fields?.map((field) => ({ ...field, ...draft.typed.get(nameOf(i, field)) }));
    return true;
  },
});
export type Draft = ReturnType<typeof draftOf>;

/** What was typed into a form while its screen is open. A change of language draws all screens again, with new forms. */
export function useDraft(formId: string): Draft | undefined {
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
