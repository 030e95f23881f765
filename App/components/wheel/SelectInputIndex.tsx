import { useRef, useState, type ComponentProps } from 'react';
import { SelectInput } from './SelectInput';

interface Props extends Pick<
  ComponentProps<typeof SelectInput>,
  'accessibilityLabel' | 'arrowColor' | 'data' | 'disable' | 'hiddenArrow' | 'showTotal' | 'style' | 'textStyle'
> {
  value?: number;
  /** Called with the index of the selection. The first call, with the initial index, has it in an array. */
  onChange?: (position: number | readonly [number]) => void;
}

/** Like `SelectInput`, with the index in the list as its value. */
export function SelectInputIndex({ data = [], value = 0, onChange, ...look }: Props) {
  const [position, setPosition] = useState(value);
  const selectedValue = position in data ? position : value;
  const wasTold = useRef(false);
  return (
    <SelectInput
      {...look}
      data={data}
      value={data[selectedValue] || data[0]}
      onChange={([label]) => {
        const chosen = data.indexOf(label);
        if (!wasTold.current) onChange?.([selectedValue]);
        else if (chosen >= 0) {
          setPosition(chosen);
          onChange?.(chosen);
        }
        wasTold.current = true;
      }}
    />
  );
}
