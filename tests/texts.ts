import { readdirSync, readFileSync } from 'node:fs';
import { I18n } from '@/i18n';

// Loads the Chinese texts at once, so that tests can read both languages without waiting.
const folders = readdirSync('App/i18n', { withFileTypes: true }).filter((entry) => entry.isDirectory());
const files = folders.map(({ name }) => JSON.parse(readFileSync(`App/i18n/${name}/zh.json`, 'utf8')) as object);
const chinese: Record<string, string> = Object.assign({}, ...files);
Object.assign(I18n.translations, { 'zh-CN': chinese, 'zh-HK': chinese });
