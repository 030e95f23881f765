import type { PropsWithChildren } from 'react';
import { Card } from '@/components/kit/Card';

/** One tab of the demo. */
export const Section = ({ children }: PropsWithChildren) => <Card style={{ margin: 12 }}>{children}</Card>;
