import { useAnswer } from '@/components/kit/useAnswer';
import { FormApi } from '@/services/forms/FormApi';
import type { FieldOption } from '@/services/forms/records';
import AppStore from '@/store/AppStore';
import StoreActions from '@/store/delivery/storeSlice';

interface Places {
  areas: readonly FieldOption[];
  districts: readonly FieldOption[];
}

const isSame = (one: unknown, other: unknown) => String(one).toLowerCase() === String(other).toLowerCase();
export const findOptionById = (options: readonly FieldOption[] = [], id?: string) =>
  options.find((option) => isSame(option.id, id));
/** All districts load in one request, so none can appear under the wrong area. */
export const districtsOf = ({ districts }: Places, area?: FieldOption) =>
  districts.filter(({ parentId }) => area && isSame(parentId, area.id));

/** The areas and districts that the shop delivers to, in the shopper's language. */
export function useDeliveryDistricts() {
  const { answer, state, refresh } = useAnswer({
    key: 'places',
    isPublic: true,
    async request(): Promise<Places> {
      const lists = ['AREA/HK', 'DISTRICT'].map(FormApi.getFieldOption);
      const [areas = [], districts = []] = (await Promise.all(lists)).map(({ fieldOptions }) => fieldOptions);
      // The header needs the names of the districts, too.
      if (!AppStore.getState().store.districtOption.fieldOptions)
        AppStore.dispatch(StoreActions.getRegionFieldOption());
      return { areas, districts };
    },
  });
  return { places: answer, hasFailed: state === 'failed', retry: refresh };
}
