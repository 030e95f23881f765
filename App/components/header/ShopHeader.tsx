import type { ComponentProps } from 'react';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { HeaderBackground, type HeaderType } from './HeaderBackground';
import { PrimaryHeader } from './PrimaryHeader';

interface Props extends Omit<ComponentProps<typeof PrimaryHeader>, 'theme' | 'extraComponent'> {
  /** The background in the usual shop. */
  background?: HeaderType;
}

/** The header of pages that both shops have; yellow in the express shop. */
export function ShopHeader({ background = 'lmtBlue', ...props }: Props) {
  const isExpress = useIsExpress();
  return (
    <PrimaryHeader
      {...props}
      theme={isExpress ? 'light' : 'dark'}
      extraComponent={<HeaderBackground type={isExpress ? 'express' : background} />}
    />
  );
}
