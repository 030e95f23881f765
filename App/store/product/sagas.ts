export { getGoodsList } from './listSagas';
