import type { ReactElement } from 'react';
import { StyleSheet } from 'react-native';
import { HeaderBackground } from './HeaderBackground';
import { PrimaryHeader } from './PrimaryHeader';

interface Props {
  titleComponent?: string | ReactElement;
}

/** The yellow bar on top of everything that comes by express delivery. */
export const ExpressModeHeader = ({ titleComponent }: Props) => (
  <PrimaryHeader
    theme="light"
    title={titleComponent}
    extraComponent={<HeaderBackground type="express" style={StyleSheet.absoluteFill} />}
  />
);
