export * from './keywordSagas';
export * from './productSagas';
