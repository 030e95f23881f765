import { Text } from 'react-native';
import { Touchable } from '@/components/kit/Touchable';
import { palette } from '@/components/theme';
import { library } from '@/components/theme/library';
import { testID } from '@/utils/testIds';
import { ComponentLibraryStyles } from '../widgets/ComponentLibraryStyles';

const { button, buttonLabel } = ComponentLibraryStyles.Common;
const buttonStyle = {
  alignSelf: 'center',
  minWidth: 240,
  borderColor: library.brand,
  backgroundColor: library.brand,
} as const;

/** A button for the library's own demo screens. */
export const DemoButton = ({ id, label, onPress }: { id: string; label: string; onPress: () => void }) => (
  <Touchable {...testID(id)} onPress={onPress} style={[button, buttonStyle]}>
    <Text style={[buttonLabel, { color: palette.onDark }]}>{label}</Text>
  </Touchable>
);
