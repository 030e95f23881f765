export * from './greetingSagas';
export * from './initSagas';
export * from './materialSagas';
export * from './pageSagas';
export * from './textSagas';
