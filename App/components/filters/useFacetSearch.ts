import { useRef, useState } from 'react';
import type { ProductSearchResult } from '@/services/product/records';
import {
  appliedPrice,
  removeFacetValues,
  priceQuery,
  selectedValues,
  withSortField,
  type PriceRange,
} from '@/utils/filters/filterQuery';
import { appliedSortOf } from '@/utils/listing/appliedSortOf';

/** An action of the shopper: tick or untick a value, clear a facet, change the price range, or reset everything. */
type Step =
  | { facet: string; value: string }
  | { facet: string; cleared: readonly string[] }
  | { price: PriceRange | undefined }
  | 'reset';

export interface FacetSearch {
  response: ProductSearchResult;
  /** The response before any filter was applied. */
  orgResponse: ProductSearchResult;
  /** The query of the whole list. */
  wholeQuery?: string;
  /** Resolves with undefined if there is no answer. */
  search: (query: string, sort?: string) => Promise<ProductSearchResult | undefined>;
}

const isPrice = (step?: Step) => typeof step === 'object' && 'price' in step;
const findValue = ({ facets = [] }: ProductSearchResult, facet: string, value: string) =>
  facets.find(({ code }) => code === facet)?.values?.find(({ code }) => code === value);

/**
 * Requests the products that match the filters. Each response holds the queries for the next ticks, so requests are
 * sent one after the other, but ticks show at once.
 */
export function useFacetSearch({ response, orgResponse, wholeQuery = '', search }: FacetSearch) {
  const [answer, setAnswer] = useState(response);
  const [steps, setSteps] = useState<readonly Step[]>([]);
  const [hasFailed, setFailed] = useState(false);
  const last = useRef(Promise.resolve(response));
  const failures = useRef(0);
  const newest = useRef<Step>(undefined);

  function queryFor(step: Step, before: ProductSearchResult) {
    if (step === 'reset') return wholeQuery;
    if ('price' in step) return priceQuery(before, step.price);
    if ('cleared' in step) return removeFacetValues(before, step.facet, step.cleared);
    const { facet, value } = step;
    const found = findValue(before, facet, value)?.query?.query?.value;
    return found ?? (selectedValues(before, facet).has(value) ? removeFacetValues(before, facet, [value]) : undefined);
  }
  async function ask(step: Step) {
    const before = await last.current;
    // While a price thumb moves, only its latest range is worth a request.
    const isOvertaken = isPrice(step) && isPrice(newest.current) && newest.current !== step;
    const query = isOvertaken ? undefined : queryFor(step, before);
    const known = step === 'reset' ? orgResponse : before;
    // If the request fails, the tick is undone.
    const found = query
      ? await search(withSortField(query, before), appliedSortOf(before)).catch(() => undefined)
      : known;
    if (found) setAnswer(found);
    else {
      failures.current += 1;
      setFailed(true);
    }
    setSteps(([, ...waiting]) => waiting);
    return found ?? before;
  }
  return {
    answer,
    isAsking: steps.length > 0,
    /** Whether anything has failed since the shopper's last action. */
    hasFailed,
    tickedIn: (facet: string) => {
      const ticked = selectedValues(answer, facet);
      for (const step of steps) {
        if (step === 'reset') ticked.clear();
        else if ('cleared' in step && step.facet === facet) for (const value of step.cleared) ticked.delete(value);
        else if ('value' in step && step.facet === facet && !ticked.delete(step.value)) ticked.add(step.value);
      }
      return ticked;
    },
    price: steps.reduce<PriceRange | undefined>((range, step) => {
      if (step === 'reset') return undefined;
      return 'price' in step ? step.price : range;
    }, appliedPrice(answer)),
    take: (step: Step) => {
      newest.current = step;
      setFailed(false);
      setSteps((waiting) => [...waiting, step]);
      last.current = ask(step);
    },
    /** Resolves with the response to all ticks, or with undefined if one of them fails meanwhile. */
    settled: async () => {
      const before = failures.current;
      const end = await last.current;
      return failures.current === before ? end : undefined;
    },
  };
}
