/*
 * Shows the library's buttons, tags, text input, dialog and toast in one section where they can be
 * tried out. The controls work on local state: one button opens the dialog, another the toast, and
 * the tags and the tap counter show their own changes. The first two buttons have no action and
 * demonstrate just their looks.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { palette, textStyles } from '@/components/theme';
import { Button, Dialog, Pressable, Stack, Tag, Text, TextInput, Toast } from '@/library';
import { Section } from './Section';
import { texts } from './texts';

export function Buttons() {
  const text = texts();
  const [isOpen, setOpen] = useState(false);
  // Doubles as the toast's visibility: undefined hides it, and dismissing it sets that again, so
  // the button can show it once more.
  const [variant, setVariant] = useState<string>();
  // Holds the labels of the active tags. A label is also the tag's key and test id, so the labels
  // have to differ from each other.
  const [chosen, setChosen] = useState<readonly string[]>([]);
  // Replaces the placeholder in the text, so that after two presses a 2 stands there.
  const [taps, setTaps] = useState(0);
  // Shared by all ways out of the dialog: the icon, a press outside and both buttons.
  const close = () => setOpen(false);
  // Builds a new array in either case, since React would ignore a change made inside the old one.
  const toggle = (tag: string) =>
    setChosen(chosen.includes(tag) ? chosen.filter((other) => other !== tag) : [...chosen, tag]);
  return (
    <Section>
      <Stack vertical spacing={8}>
        <Button testId={{ id: 'filled' }} label={text.button} labelLeftIcon="video-white" />
        <Button testId={{ id: 'quiet' }} label={text.quietButton} invertColor />
        <Button testId={{ id: 'dialog' }} label={text.openDialog} onPress={() => setOpen(true)} />
        <Button
          testId={{ id: 'message' }}
          label={text.showMessage}
          onPress={() => setVariant('success')}
          invertColor
          borderless
        />
        <Stack flow>
          {text.tags.map((tag) => (
            <Tag key={tag} testId={{ id: tag }} label={tag} active={chosen.includes(tag)} onPress={() => toggle(tag)} />
          ))}
        </Stack>
        <Pressable testId={{ id: 'taps' }} onPress={() => setTaps(taps + 1)} style={styles.line}>
          <Text testId={{ id: 'taps' }} style={textStyles.link}>
            {text.taps.replace('%{n}', String(taps))}
          </Text>
        </Pressable>
        <TextInput
          testId={{ id: 'bare' }}
          accessibilityLabel={text.bare}
          placeholder={text.bare}
          placeholderTextColor={palette.quietText}
          style={[textStyles.input, styles.line]}
        />
      </Stack>
      <Dialog
        visible={isOpen}
        testId={{ id: 'question' }}
        topRightIcon="close"
        onTopRightIconPress={close}
        onOuterPress={close}
        title={text.question}
        message={text.explanation}
        buttonLabels={[text.empty, text.keep]}
        buttonActions={[close, close]}
      />
      <Toast
        visible={variant !== undefined}
        variant={variant}
        message={text.message}
        duration={3}
        onDismiss={() => setVariant(undefined)}
      />
    </Section>
  );
}

/**
 * A minimum, not a fixed height, so the line can grow with larger text.
 */
const styles = StyleSheet.create({ line: { minHeight: 44, justifyContent: 'center' } });
