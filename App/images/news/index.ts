import news from './news.svg';

export const newsImages = { news };
