import { SearchResults } from './results/SearchResults';
import { SearchInputPage } from './SearchInputPage';
import { useSearchParams } from './useSearch';

/** Product search. Without a `keyword` it shows the search field and suggestions, otherwise the results. */
export default function SearchScreen() {
  const { keyword, search } = useSearchParams();
  if (keyword === undefined) return <SearchInputPage />;
  return <SearchResults key={JSON.stringify([keyword, search])} words={keyword} options={search} />;
}
