import { FilterPanel, type OpenedPanelProps } from './FilterPanel';
import { TypesSection } from './sections';

interface Props extends OpenedPanelProps {
  /** Number of products in the list. If there are none, there is nothing to choose. */
  hasProduct?: number;
}

/** The filter for past purchases, which only has product types. */
export default function BuyItAgainFilter({ hasProduct, ...opened }: Props) {
  return (
    <FilterPanel {...opened} lists={['itemTypes']}>
      {(openSelectMorePage) => hasProduct !== 0 && <TypesSection openSelectMorePage={openSelectMorePage} />}
    </FilterPanel>
  );
}
