import { useIsExpress } from '@/components/theme/useIsExpress';
import { FormViewConstants as Form } from '@/services/forms/FormViewConstants';
import type { AddressSearch, FieldRendererProps } from './FieldRenderer';
import { SmartAddressInput } from './SmartAddressInput';
import { textValueOf } from './textOf';
import type { ValidationProps } from './useFieldValidation';

interface Props extends Pick<FieldRendererProps, 'data' | 'field' | 'index' | 'onChange'> {
  label: string;
  checked: ValidationProps;
  searchAddress: (search: AddressSearch) => void;
}

/** The street of an address. Its search also fills in the area and district. */
export function StreetSearchField({ data, field, index, onChange, label, checked, searchAddress }: Props) {
  const isExpressDelivery = useIsExpress();
  const currentValue = textValueOf(field);
  const fillSelect = (optionType: string, found?: string) => {
    const selectIndex = data.findIndex(
      ({ type, fieldOptionType }) => type === Form.FORM_VIEW_TYPE_SELECT && fieldOptionType === optionType,
    );
    // If the lookup failed, the form may still have the area and district of the previous street.
    const isOutdated = found === undefined && currentValue !== '';
    if (selectIndex >= 0 && (found || isOutdated)) onChange(found ?? '', selectIndex);
  };
  const search = () =>
    searchAddress({
      currentValue,
      isExpressDelivery,
      updateAddress({ text, area, district }) {
        onChange(text.trim(), index);
        // Changing the area resets the district, so the area is set first.
        fillSelect('AREA', area);
        fillSelect(Form.FORM_FIELD_OPTIONS_TYPE_DISTRICT, district);
      },
    });
  return <SmartAddressInput {...checked} label={label} defaultValue={currentValue} onPress={search} />;
}
