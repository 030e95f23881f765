import { SearchResults } from './results/SearchResults';
import { useSearchParams } from './useSearch';
import { WordsPage } from './WordsPage';

/** Product search. Without a `keyword` it shows the search field and suggestions, otherwise the results. */
export default function SearchScreen() {
  const { keyword, search } = useSearchParams();
  if (keyword === undefined) return <WordsPage />;
  return <SearchResults key={JSON.stringify([keyword, search])} words={keyword} wanted={search} />;
}
