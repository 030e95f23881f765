/// <reference types="vite/types/importMeta.d.ts" />
import { I18n } from '@/i18n';

// Tests read the texts of both languages without waiting for them.
const files = import.meta.glob<object>('../App/i18n/*/zh.json', { eager: true, import: 'default' });
const chinese: Record<string, string> = Object.assign({}, ...Object.values(files));
Object.assign(I18n.translations, { 'zh-CN': chinese, 'zh-HK': chinese });
