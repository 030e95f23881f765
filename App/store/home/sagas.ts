import { workers as init } from './initSagas';
import { workers as material } from './materialSagas';
import { workers as pages } from './pageSagas';
import { workers as texts } from './textSagas';

export const workers = { ...init, ...material, ...pages, ...texts };
