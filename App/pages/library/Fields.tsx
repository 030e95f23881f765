import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { textStyles } from '@/components/theme';
import { Button, PullUpMenu, RadioMenu, SelectInput, SelectTextsInput, Text, TextsInput } from '@/library';
import { Section } from './Section';
import { texts } from './texts';

const wheelOptions = (labels: readonly string[]) => labels.map((label, index) => ({ value: String(index), label }));

export function Fields() {
  const text = texts();
  const [name, setName] = useState('');
  const [note, setNote] = useState('');
  const [phone, setPhone] = useState('');
  const [country, setCountry] = useState<number | undefined>(0);
  const [bag, setBag] = useState(0);
  const [time, setTime] = useState<readonly string[]>();
  const [isOpen, setOpen] = useState(false);
  const close = () => setOpen(false);
  const [day, part] = time ?? [];
  return (
    <Section>
      <TextsInput
        testId={{ id: 'name' }}
        label={text.name}
        isRequired
        value={name}
        onInputChange={setName}
        errors={name.length === 1 && [text.tooShort]}
      />
      <SelectTextsInput
        testId={{ id: 'phone' }}
        label={text.phone}
        inputMode="tel"
        inputValue={phone}
        onInputChange={setPhone}
        selectOption={text.countries}
        selectIndex={country}
        optionTitle={text.country}
        optionButtonLabel={text.apply}
        onApplySelect={({ selectIndex }) => setCountry(selectIndex)}
      />
      <SelectInput
        testId={{ id: 'day' }}
        label={text.day}
        placeholder={text.choose}
        select={time && `${text.days[Number(day)]}, ${text.times[Number(part)]}`}
        bottomInfo={[
          { type: 'icon', value: 'info' },
          { type: 'label', value: text.hint },
        ]}
        options={[wheelOptions(text.days), wheelOptions(text.times)]}
        selectIndices={time ?? []}
        optionTitle={text.day}
        optionButtonLabel={text.apply}
        onApplySelect={({ selectIndices }) => setTime(selectIndices)}
      />
      <TextsInput testId={{ id: 'note' }} label={text.note} multiline value={note} onInputChange={setNote} />
      <RadioMenu
        accessibilityLabel={text.bag}
        testId={{ id: 'bags' }}
        option={text.bags}
        selectIndex={bag}
        onRadioSelect={setBag}
        position="left"
      />
      <Button
        testId={{ id: 'menu' }}
        label={text.menu}
        onPress={() => setOpen(true)}
        invertColor
        buttonStyle={{ marginTop: 16 }}
      />
      <PullUpMenu
        visible={isOpen}
        menuType="children"
        testId={{ id: 'menu' }}
        optionTitle={text.more}
        backgroundOpacity={0.35}
        optionButtonLabels={text.actions}
        optionButtonActions={[close, close]}
        optionButtonInvertColors={[false, true]}
        onDismiss={close}
      >
        <Text style={styles.last}>{text.last}</Text>
      </PullUpMenu>
    </Section>
  );
}

const styles = StyleSheet.create({ last: { ...textStyles.body, padding: 20, textAlign: 'center' } });
