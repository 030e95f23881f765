import { FacetPicker } from './FacetPicker';

export default function TypePicker() {
  return <FacetPicker hasSearch list="itemTypes" title="allCategories" />;
}
