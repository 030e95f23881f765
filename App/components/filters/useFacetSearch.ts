import { useRef, useState } from 'react';
import type { ProductSearchResult } from '@/services/product/records';
import {
  appliedPrice,
  clearedQuery,
  isSelected,
  priceQuery,
  withSortField,
  type PriceRange,
} from '@/utils/filters/filterQuery';

/** What a shopper does: a value is ticked or unticked, a facet loses its ticks, prices get other ends, or all is undone. */
type Step =
  | { facet: string; value: string }
  | { facet: string; cleared: readonly string[] }
  | { price: PriceRange | undefined }
  | 'reset';

export interface FacetSearch {
  response: ProductSearchResult;
  /** The answer before anything was ticked. */
  orgResponse: ProductSearchResult;
  /** The search of the whole list. */
  wholeQuery?: string;
  /** Resolves to nothing when there is no answer. */
  search: (query: string, sort?: string) => Promise<ProductSearchResult | undefined>;
}

const isPrice = (step?: Step) => typeof step === 'object' && 'price' in step;
const sortOf = ({ sorts }: ProductSearchResult) => sorts?.find(({ selected }) => selected)?.code;
export const findValue = ({ facets = [] }: ProductSearchResult, facet: string, value: string) =>
  facets.find(({ code }) => code === facet)?.values?.find(({ code }) => code === value);

/**
 * What the shop says is left. Each answer holds the query of the next tick, so ticks wait for each other; they show at once
 * all the same.
 */
export function useFacetSearch({ response, orgResponse, wholeQuery = '', search }: FacetSearch) {
  const [answer, setAnswer] = useState(response);
  const [steps, setSteps] = useState<readonly Step[]>([]);
  const last = useRef(Promise.resolve({ answer: response, hasFailed: false }));
  const newest = useRef<Step>(undefined);

  function queryFor(step: Step, before: ProductSearchResult) {
    if (step === 'reset') return wholeQuery;
    if ('price' in step) return priceQuery(before, step.price);
    if ('cleared' in step) return clearedQuery(before, step.facet, step.cleared);
    const { facet, value } = step;
    const found = findValue(before, facet, value)?.query?.query?.value;
    return found ?? (isSelected(before, facet, value) ? clearedQuery(before, facet, [value]) : undefined);
  }
  async function ask(step: Step) {
    const { answer: before, hasFailed } = await last.current;
    // A thumb that moves on leaves ranges behind that nobody wants any more.
    const isOvertaken = isPrice(step) && isPrice(newest.current) && newest.current !== step;
    const query = isOvertaken ? undefined : queryFor(step, before);
    const known = step === 'reset' ? orgResponse : before;
    // The HTTP client tells the shopper what went wrong; the tick is taken back.
    const found = query ? await search(withSortField(query, before), sortOf(before)).catch(() => undefined) : known;
    if (found) setAnswer(found);
    setSteps(([, ...waiting]) => waiting);
    return { answer: found ?? before, hasFailed: hasFailed || !found };
  }
  return {
    answer,
    isAsking: steps.length > 0,
    isTicked: (facet: string, value: string) =>
      steps.reduce(
        (isTicked, step) => {
          if (step === 'reset' || ('cleared' in step && step.facet === facet && step.cleared.includes(value)))
            return false;
          return 'value' in step && step.facet === facet && step.value === value ? !isTicked : isTicked;
        },
        isSelected(answer, facet, value),
      ),
    price: steps.reduce<PriceRange | undefined>((range, step) => {
      if (step === 'reset') return undefined;
      return 'price' in step ? step.price : range;
    }, appliedPrice(answer)),
    take: (step: Step) => {
      newest.current = step;
      setSteps((waiting) => [...waiting, step]);
      last.current = ask(step);
    },
    /** The answer with all ticks; nothing when one of them has failed since this was asked last. */
    settled: async () => {
      const end = await last.current;
      last.current = Promise.resolve({ ...end, hasFailed: false });
      return end.hasFailed ? undefined : end.answer;
    },
  };
}
