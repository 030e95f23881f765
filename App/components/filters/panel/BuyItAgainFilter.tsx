import { FilterPanel, type Opened } from './FilterPanel';
import { TypesSection } from './sections';

interface Props extends Opened {
  /** How many products the list has; without any there is nothing to choose. */
  hasProduct?: number;
}

/** What a member has bought before is narrowed by its kinds only. */
export default function BuyItAgainFilter({ hasProduct, ...opened }: Props) {
  return (
    <FilterPanel {...opened} lists={['itemTypes']}>
      {(openSelectMorePage) => hasProduct !== 0 && <TypesSection openSelectMorePage={openSelectMorePage} />}
    </FilterPanel>
  );
}
