import type { ComponentProps } from 'react';
import { useIsExpress } from '@/components/theme/useIsExpress';
import { HeaderBackground, type HeaderType } from './HeaderBackground';
import { PrimaryHeader } from './PrimaryHeader';

interface Props extends Omit<ComponentProps<typeof PrimaryHeader>, 'theme' | 'extraComponent'> {
  /** Stands behind it in the usual shop. */
  background?: HeaderType;
}

/** The bar on top of pages that both shops have: yellow in the express shop. */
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
