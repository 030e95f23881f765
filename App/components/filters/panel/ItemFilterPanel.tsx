import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useState } from 'react';
import { lazily } from '@/components/kit/lazily';
import type { ConditionOfItemFilter } from '@/utils/listing/ItemFilterModels';
import { publish, Visible } from './controller';

export interface PanelProps {
  noCategoryFilter?: boolean;
  noBrandFilter?: boolean;
  /** "buy-it-again" offers nothing but kinds of products. */
  page?: string;
  /** How many products the list has; without any there is nothing to choose. */
  hasProduct?: number;
}

const Nothing = () => null;
const ItemFilter = lazily(() => import('./ItemFilter'), { name: 'item filter', Waiting: Nothing, Failed: Nothing });

/** Lies over a list, closed until `useItemFilterController` opens it. */
export function ItemFilterPanel(props: PanelProps) {
  const [controller] = useState(() => new Visible());
  const [condition, setCondition] = useState<ConditionOfItemFilter>();
  useEffect(() => {
    controller.setWatch(setCondition);
    return () => controller.hide();
  }, [controller]);
  useFocusEffect(useCallback(() => publish(controller), [controller]));
  if (!condition) return null;
  return (
    <ItemFilter
      {...props}
      onHidden={(result) => {
        setCondition(undefined);
        controller.hide(result);
      }}
    />
  );
}
