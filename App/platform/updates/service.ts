import { Env, getEnv } from '@/config/EnvConfig';
import { sandboxUpdates } from './sandboxUpdates';
import { shopUpdates } from './shopUpdates';

export const UpdateService = getEnv() === Env.SANDBOX ? sandboxUpdates : shopUpdates;
