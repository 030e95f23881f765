import type { BrandDetail } from '@/services/promotions/records';

export interface Topic {
  topicId: string;
  type: 'Brand' | 'Cat';
  title: string;
}

/** A topic whose query cannot be read, or that has no name, is left out. */
export const readTopics = ({ topics = [] }: BrandDetail, lang: 'en' | 'zt') =>
  topics.flatMap(({ queryStr = '', title }): Topic[] => {
    try {
      const [{ id, name }] = JSON.parse(queryStr) as [{ id?: string | number; name?: string }];
      const text = title?.[lang];
      return id && text ? [{ topicId: String(id), type: name === 'BRD' ? 'Brand' : 'Cat', title: text }] : [];
    } catch {
      return [];
    }
  });
