import { deviceLanguage } from '@/platform/language';
import shellEn from './shell/en.json';
import shellZh from './shell/zh.json';

const english = { ...shellEn };
const chinese: Record<keyof typeof english, string> = { ...shellZh };

type Texts = Readonly<Record<string, string | undefined>>;
const tables: Record<string, Texts> = { en: english, zh: chinese };

export const I18n = {
  locale: deviceLanguage().startsWith('zh') ? 'zh-CN' : 'en-US',

  /** The text of a key in the app's language, with each %{name} filled from the options; a key without a text is its own text. */
  t(key: string, options: Readonly<Record<string, string | number>> = {}): string {
    const text = tables[I18n.locale.slice(0, 2)]?.[key] ?? english[key as keyof typeof english] ?? key;
    return text.replace(/%\{(\w+)\}/g, (placeholder, name: string) => String(options[name] ?? placeholder));
  },
};
