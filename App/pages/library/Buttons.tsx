import { useState } from 'react';
import { Card } from '@/components/kit/Card';
import { Button, Dialog, Stack, Tag, Toast } from '@/library';
import { texts } from './texts';

export function Buttons() {
  const text = texts();
  const [isOpen, setOpen] = useState(false);
  const [variant, setVariant] = useState<string>();
  const [chosen, setChosen] = useState<readonly string[]>([]);
  const close = () => setOpen(false);
  const toggle = (tag: string) =>
    setChosen(chosen.includes(tag) ? chosen.filter((one) => one !== tag) : [...chosen, tag]);
  return (
    <Card>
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
    </Card>
  );
}
