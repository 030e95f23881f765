import { useRef, useState } from 'react';
import type { ProductSearchResult } from '@/services/product/records';

/** A value to be ticked or unticked, or all of them to be unticked. */
type Step = { facet: string; value: string } | 'reset';

export interface FacetSearch {
  response: ProductSearchResult;
  /** The search of the whole list. */
  wholeQuery?: string;
  /** Resolves to nothing when there is no answer. */
  search: (query: string, sort?: string) => Promise<ProductSearchResult | undefined>;
}

const sortOf = ({ sorts }: ProductSearchResult) => sorts?.find(({ selected }) => selected)?.code;
export const findValue = ({ facets = [] }: ProductSearchResult, facet: string, value: string) =>
  facets.find(({ code }) => code === facet)?.values?.find(({ code }) => code === value);

/**
 * What the shop says is left. Each answer holds the query of the next tick, so ticks wait for each other; they show at once
 * all the same.
 */
export function useFacetSearch({ response, wholeQuery = '', search }: FacetSearch) {
  const [answer, setAnswer] = useState(response);
  const [steps, setSteps] = useState<readonly Step[]>([]);
  const last = useRef(Promise.resolve({ answer: response, hasFailed: false }));

  async function ask(step: Step) {
    const { answer: before, hasFailed } = await last.current;
    const value = step === 'reset' ? undefined : findValue(before, step.facet, step.value);
    const query = step === 'reset' ? wholeQuery : value?.query?.query?.value;
    // The HTTP client tells the shopper what went wrong; the tick is taken back.
    const found = query ? await search(query, sortOf(before)).catch(() => undefined) : before;
    if (found) setAnswer(found);
    setSteps(([, ...waiting]) => waiting);
    return { answer: found ?? before, hasFailed: hasFailed || !found };
  }
  return {
    answer,
    isTicked: (facet: string, value: string) => {
      const reset = steps.lastIndexOf('reset');
      const taps = steps
        .slice(reset + 1)
        .filter((step) => step !== 'reset' && step.facet === facet && step.value === value);
      const before = reset < 0 && findValue(answer, facet, value)?.selected === true;
      return before !== (taps.length % 2 === 1);
    },
    take: (step: Step) => {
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
