export * from './categorySagas';
export * from './detailSagas';
export * from './listSagas';
export * from './pageSagas';
export * from './stockSagas';
