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
  const lastResult = useRef(Promise.resolve(response));
  const failures = useRef(0);
  const newestStep = useRef<Step>(undefined);

  function queryFor(step: Step, previousResult: ProductSearchResult) {
    if (step === 'reset') return wholeQuery;
    if ('price' in step) return priceQuery(previousResult, step.price);
    if ('cleared' in step) return removeFacetValues(previousResult, step.facet, step.cleared);
    const { facet, value } = step;
    const facetQuery = findValue(previousResult, facet, value)?.query?.query?.value;
    return (
      facetQuery ??
      (selectedValues(previousResult, facet).has(value) ? removeFacetValues(previousResult, facet, [value]) : undefined)
    );
  }
  async function searchStep(step: Step) {
    const previousResult = await lastResult.current;
    // While a price thumb moves, only its latest range is worth a request.
    const isOvertaken = isPrice(step) && isPrice(newestStep.current) && newestStep.current !== step;
    const query = isOvertaken ? undefined : queryFor(step, previousResult);
    const knownResult = step === 'reset' ? orgResponse : previousResult;
    // If the request fails, the tick is undone.
    const result = query
      ? await search(withSortField(query, previousResult), appliedSortOf(previousResult)).catch(() => undefined)
      : knownResult;
    if (result) setAnswer(result);
    else {
      failures.current += 1;
      setFailed(true);
    }
    setSteps(([, ...remainingSteps]) => remainingSteps);
    return result ?? previousResult;
  }
  return {
    answer,
    isLoading: steps.length > 0,
    /** Whether anything has failed since the shopper's last action. */
    hasFailed,
    selectedCodesOf: (facet: string) => {
      const selectedCodes = selectedValues(answer, facet);
      for (const step of steps) {
        if (step === 'reset') selectedCodes.clear();
        else if ('cleared' in step && step.facet === facet)
          for (const value of step.cleared) selectedCodes.delete(value);
        else if ('value' in step && step.facet === facet && !selectedCodes.delete(step.value))
          selectedCodes.add(step.value);
      }
      return selectedCodes;
    },
    price: steps.reduce<PriceRange | undefined>((range, step) => {
      if (step === 'reset') return undefined;
      return 'price' in step ? step.price : range;
    }, appliedPrice(answer)),
    applyStep: (step: Step) => {
      newestStep.current = step;
      setFailed(false);
      setSteps((waiting) => [...waiting, step]);
      lastResult.current = searchStep(step);
    },
    /** Resolves with the response to all ticks, or with undefined if one of them fails meanwhile. */
    settled: async () => {
      const previousFailures = failures.current;
      const latestResult = await lastResult.current;
      return failures.current === previousFailures ? latestResult : undefined;
    },
  };
}
