import { useEffect, useEffectEvent, useImperativeHandle, useRef, useState, type ComponentRef, type Ref } from 'react';
import { AppState, Keyboard, StyleSheet, TextInput, View } from 'react-native';
import { hiddenInputStyle } from '@/components/kit/hiddenInputStyle';
import { Popup } from '@/components/popup/Popup';
import { CodeView, type CodeLook } from './CodeView';
import { Colors, Constants, getCodeArray, getScreenWidth } from './settings';

interface VerifyCodeHandle {
  reset: () => void;
  focus: () => void;
  blur: () => void;
}
interface Props extends CodeLook {
  ref?: Ref<VerifyCodeHandle>;
  accessibilityLabel?: string;
  verifyCodeLength?: number;
  autoFocus?: boolean;
  initialCodes?: readonly (number | string)[];
  onInputChangeText?: (text: string) => void;
  onInputCompleted?: (text: string) => void;
  coverColor?: string;
  /** The message shown when something other than digits is entered. */
  warningTitle?: string;
  warningContent?: string;
  warningButtonText?: string;
  codeViewWidth?: number;
}

/** The newest digit is covered after this time (ms). */
const COVERED_AFTER = 500;

/** The widths of cells and gaps that fill the row. */
function widthsOf(room: number, count: number, cell?: number) {
  if (cell) return { codeViewWidth: cell, gapWidth: (room - count * cell) / (count - 1) };
  const gapWidth = room / (3 * count - 1);
  return { codeViewWidth: 2 * gapWidth, gapWidth };
}

/** A field for a short code, with a cell for each digit. */
export function VerifyCode({
  ref,
  accessibilityLabel,
  verifyCodeLength: length = Constants.verifyCodeLength,
  autoFocus = Constants.autoFocus,
  initialCodes = [],
  onInputChangeText,
  onInputCompleted,
  coverColor = Colors.coverColor,
  warningTitle = Constants.warningTitle,
  warningContent = Constants.warningContent,
  warningButtonText = Constants.warningButtonText,
  codeViewWidth,
  ...look
}: Props) {
  const [codes, setCodes] = useState(() => initialCodes.map(String).filter((code) => code.trim()));
  /** The newest digit is not covered yet. */
  const [isFresh, setFresh] = useState(false);
  const [focused, setFocused] = useState(autoFocus);
  const [width, setWidth] = useState(getScreenWidth);
  const input = useRef<ComponentRef<typeof TextInput>>(null);
  const text = codes.join('');

  useEffect(() => {
    if (!isFresh) return undefined;
    const timer = setTimeout(() => setFresh(false), COVERED_AFTER);
    return () => clearTimeout(timer);
  }, [isFresh, codes]);

  function updateCode(next: string) {
    const isLonger = next.length > text.length;
    if (isLonger && next.length === length) onInputCompleted?.(next);
    setCodes(next.split(''));
    setFresh(isLonger);
    onInputChangeText?.(next);
  }
  function handleChange(next: string) {
    const digits = next.replace(/\D/g, '');
    if (digits === next || next.length <= text.length) return updateCode(digits);
    Popup.Alert({
      title: warningTitle,
      content: warningContent,
      cancelText: warningButtonText,
      onCancel(hidden) {
        // Pasted text may contain digits, too.
        if (digits !== text) updateCode(digits);
        hidden();
      },
    });
  }

  useImperativeHandle(ref, () => ({
    reset() {
      setCodes([]);
      setFresh(false);
    },
    focus: () => input.current?.focus(),
    blur: () => input.current?.blur(),
  }));

  // The field can keep the focus although the keyboard is hidden, for example while another app is in the foreground.
  const highlight = useEffectEvent((isShown: boolean) => setFocused(isShown && Boolean(input.current?.isFocused())));
  useEffect(() => {
    const listeners = [
      Keyboard.addListener('keyboardDidShow', () => highlight(true)),
      Keyboard.addListener('keyboardDidHide', () => highlight(false)),
      AppState.addEventListener('change', (state) => state === 'active' && highlight(true)),
    ];
    return () => {
      for (const listener of listeners) listener.remove();
    };
  }, []);

  const { containerPaddingHorizontal: paddingHorizontal = 0, containerPaddingLeft, containerPaddingRight } = look;
  const availableWidth =
    width - (containerPaddingLeft || paddingHorizontal) - (containerPaddingRight || paddingHorizontal);
  const isCovered = (index: number) => index < codes.length - (isFresh ? 1 : 0);
  return (
    <View onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      <CodeView
        {...look}
        {...widthsOf(availableWidth, length, codeViewWidth)}
        focused={focused}
        codeArray={getCodeArray([...codes], length)}
        coverBGColorList={Array.from({ length }, (_, index) => (isCovered(index) ? coverColor : 'transparent'))}
      />
      <TextInput
        ref={input}
        accessibilityLabel={accessibilityLabel}
        value={text}
        inputMode="numeric"
        autoComplete="one-time-code"
        autoFocus={autoFocus}
        caretHidden
        maxLength={length}
        onChangeText={handleChange}
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
        style={styles.entry}
      />
    </View>
  );
}

// The invisible field covers the cells, so that a tap focuses it and a long press can paste.
const styles = StyleSheet.create({ entry: { ...hiddenInputStyle, position: 'absolute', inset: 0 } });
