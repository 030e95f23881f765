import { setStringAsync } from 'expo-clipboard';

export const copyText = (text: string) => setStringAsync(text);
