import { StyleSheet, Text, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { palette, textStyles } from '@/components/theme';
import { Colors, Constants } from './settings';

export interface CodeLook {
  codeViewHeight?: number;
  focusedCodeViewBorderColor?: string;
  codeFontSize?: number;
  secureTextEntry?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  containerPaddingVertical?: number;
  containerPaddingTop?: number;
  containerPaddingBottom?: number;
  containerPaddingHorizontal?: number;
  containerPaddingLeft?: number;
  containerPaddingRight?: number;
  containerBackgroundColor?: string;
  codeViewStyle?: StyleProp<ViewStyle>;
  codeViewBorderColor?: string;
  codeViewBorderWidth?: number;
  codeViewBorderRadius?: number;
  codeViewBackgroundColor?: string;
  codeStyle?: StyleProp<TextStyle>;
  codeColor?: string;
}
interface Props extends CodeLook {
  focused?: boolean;
  /** The content of each cell. */
  codeArray?: readonly string[];
  /** The colour that covers each digit. */
  coverBGColorList: readonly string[];
  gapWidth?: number;
  codeViewWidth: number;
  coverStyle?: StyleProp<ViewStyle>;
  coverRadius?: number;
}

/** Omits styles that were not given, because they would override the earlier ones. */
const withoutUnset = (style: Readonly<Record<string, number | string | undefined>>) =>
  Object.fromEntries(Object.entries(style).filter(([, value]) => value)) as ViewStyle;

const circleStyle = (radius: number) => ({ width: 2 * radius, height: 2 * radius, borderRadius: radius });

/** A code, with a cell for each digit. */
export function CodeView({
  focused = false,
  codeArray = [],
  coverBGColorList,
  gapWidth = 0,
  codeViewWidth,
  codeViewHeight = codeViewWidth,
  focusedCodeViewBorderColor = Colors.focusedCodeViewBorderColor,
  codeFontSize,
  codeColor,
  codeStyle,
  secureTextEntry = false,
  coverStyle,
  coverRadius,
  ...look
}: Props) {
  const next = codeArray.filter(Boolean).length;
  return (
    <View
      aria-hidden
      style={[
        styles.row,
        look.containerStyle,
        withoutUnset({
          paddingVertical: look.containerPaddingVertical,
          paddingTop: look.containerPaddingTop,
          paddingBottom: look.containerPaddingBottom,
          paddingHorizontal: look.containerPaddingHorizontal,
          paddingLeft: look.containerPaddingLeft,
          paddingRight: look.containerPaddingRight,
          backgroundColor: look.containerBackgroundColor,
        }),
      ]}
    >
      {codeArray.map((code, index) => (
        <View
          key={index}
          style={[
            styles.cell,
            look.codeViewStyle,
            withoutUnset({
              backgroundColor: look.codeViewBackgroundColor,
              borderWidth: look.codeViewBorderWidth,
              borderRadius: look.codeViewBorderRadius,
              borderColor: focused && index === next ? focusedCodeViewBorderColor : look.codeViewBorderColor,
            }),
            { width: codeViewWidth, height: codeViewHeight, marginLeft: index ? gapWidth : 0 },
          ]}
        >
          <Text
            style={[
              styles.code,
              codeStyle,
              !!codeFontSize && { fontSize: codeFontSize },
              !!codeColor && { color: codeColor },
            ]}
          >
            {code}
          </Text>
          {secureTextEntry && (
            <View
              style={[
                styles.cover,
                coverStyle,
                !!coverRadius && circleStyle(coverRadius),
                { backgroundColor: coverBGColorList[index] },
              ]}
            />
          )}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', width: '100%', backgroundColor: palette.card },
  cell: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: Constants.codeViewBorderWidth,
    borderColor: Colors.codeViewBorderColor,
    borderRadius: Constants.codeViewBorderRadius,
  },
  code: { ...textStyles.input, color: Colors.codeColor },
  cover: { position: 'absolute', ...circleStyle((Constants.codeFontSize * 1.15) / 2) },
});
