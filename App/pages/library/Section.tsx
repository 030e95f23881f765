import type { PropsWithChildren } from 'react';
import { Card } from '@/components/kit/Card';

/** One page of the tour. */
export const Section = ({ children }: PropsWithChildren) => <Card style={{ margin: 12 }}>{children}</Card>;
