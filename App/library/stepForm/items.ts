/*
 * Turns the current step of a form into a flat list of items to render, and works out the spacing
 * around one item. The fields are visited in form order, and the screen's props decide whether a
 * field appears as itself, in a special form, combined with later fields or not at all. Custom
 * components and the header and footer of the step are placed around them. Nothing is kept between
 * calls, so the list follows from the state and the props alone.
 */
import type { ViewStyle } from 'react-native';
import type { FormField } from '@/services/forms/records';
import type { StepFormState } from './model';
import { FormType, type CombineFieldRule, type FormViewItem, type FormViewProps } from './props';
import { isHiddenByScreen, isHiddenByAnotherField } from './rules';

/** What all items of a step have in common. */
type Shared = Omit<FormViewItem, 'type' | 'component' | 'index' | 'key' | 'customCallback' | 'customConfig'>;
/**
 * What differs between items; the index is left out because createItem assigns it.
 */
type Own = Pick<FormViewItem, 'type' | 'component'> &
  Partial<Pick<FormViewItem, 'key' | 'customCallback' | 'customConfig'>>;

/** The fields that a rule combines: the first one, and those that follow it in the rule's order. */
function groupOf(first: FormField, following: readonly FormField[], names: CombineFieldRule['targetFieldNames']) {
  const group = [first];
  // The search starts at the current size of the group, so a field that comes too late in the rule
  // is skipped. For the names a, b, c and the fields a, c, b, the group is a and c: b stands at 1,
  // but the search then starts at 2.
  for (const field of following)
    if (group.length < names.length && names.indexOf(field.name ?? '', group.length) >= 0) group.push(field);
  return group;
}

/** The items of the current step, from top to bottom. */
export function itemsOf({ form, nowStep, inputValues }: StepFormState, props: FormViewProps, shared: Shared) {
  if (!form || props.backgroundMode) return [];
  const items: FormViewItem[] = [];
  let count = 0;
  // Numbers are given in the order of creation, so no two items of a step share one. A missing key
  // becomes empty text.
  const createItem = ({ key = '', ...own }: Own) => ({ ...shared, ...own, key, index: count++ }) as FormViewItem;
  // Picks the three properties by name, so that the rest of a rule does not end up in the item.
  const dataOf = ({ key, customCallback, customConfig }: Pick<Own, 'key' | 'customCallback' | 'customConfig'>) => ({
    key,
    customCallback,
    customConfig,
  });

  const top = props.contentHeader?.[nowStep];
  if (top) items.push(createItem({ type: FormType.CONTENT_TOP, component: top }));

  const fields = form.steps?.[nowStep]?.fields ?? [];
  const stepValues = inputValues[nowStep]?.stepValues ?? [];
  // Filled while earlier fields are handled and read when their partners' turn comes, which works
  // because a group contains later fields only.
  const combinedFields = new Set<FormField>();
  for (const [index, field] of fields.entries()) {
    const { name = '', type } = field;
    // Custom components are placed even when their field is hidden, since the checks below concern
    // the field alone.
    const customRules = (props.addCustomComponentInField ?? []).filter((rule) => rule.targetFieldNames.includes(name));
    let below: FormViewItem | undefined;
    // Only the first field can have several custom components.
    for (const rule of index ? customRules.slice(0, 1) : customRules) {
      const item = createItem({ type: FormType.CUSTOM_COMPONENT, component: rule.component, ...dataOf(rule) });
      if (rule.isUnderTheTarget) below = item;
      else items.push(item);
    }

    const isHidden =
      isHiddenByAnotherField(field, stepValues) ||
      isHiddenByScreen(field, 'missingRender', props.hiddenFieldFormNameList) ||
      combinedFields.has(field);
    const special = props.specialHandleField?.find(({ targetFieldName }) => targetFieldName === name);
    const combined = (props.combineField ?? []).filter(({ targetFieldNames: [first] }) => first === name);
    // A special rule takes precedence over a combining one. The group is then not formed, and its
    // other fields appear on their own.
    if (!isHidden && special)
      items.push(createItem({ type: FormType.SPECIAL_FIELD, component: field, ...dataOf(special) }));
    else if (!isHidden && combined.length)
      for (const rule of combined) {
        const group = groupOf(field, fields.slice(index + 1), rule.targetFieldNames);
        for (const member of group.slice(1)) combinedFields.add(member);
        items.push(createItem({ type: FormType.COMBINE_FIELD, component: group, ...dataOf(rule) }));
      }
    else if (!isHidden && type !== 'HIDDEN') items.push(createItem({ type: FormType.NORMAL_FIELD, component: field }));
    if (below) items.push(below);
  }

  const bottom = props.contentFooter?.[nowStep];
  if (bottom) items.push(createItem({ type: FormType.CONTENT_BOTTOM, component: bottom }));
  return items;
}

/** The spacing around a field, or around several combined ones. */
export function spacingOf(item: FormViewItem, props: FormViewProps): ViewStyle | undefined {
  // A normal field is found by its name, any other item by its key.
  const name = item.type === FormType.NORMAL_FIELD ? (item.component.name ?? '') : item.key;
  const ownPadding = props.specialHandlePadding?.find(
    ({ targetNames, fieldLeftRightPadding, fieldTopBottomPadding }) =>
      targetNames.includes(name) && (fieldLeftRightPadding || fieldTopBottomPadding),
  );
  // A field's own padding replaces the general one as a whole. With 10 for top and bottom and
  // nothing for the sides, the sides get 0 even if the props say 16.
  const { fieldLeftRightPadding: horizontal = 0, fieldTopBottomPadding: vertical = 0 } = ownPadding ?? props;
  // The margin applies above and below, so a vertical padding of 10 is split into 5 and 5.
  return horizontal || vertical ? { paddingHorizontal: horizontal, marginVertical: vertical / 2 } : undefined;
}
