import { FacetPicker } from './FacetPicker';

export default function CategoryPicker() {
  return <FacetPicker hasSearch list="itemCategories" title="allCategories" />;
}
