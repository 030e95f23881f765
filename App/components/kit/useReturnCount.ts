import { useIsFocused } from '@react-navigation/native';
import { useState } from 'react';

/** Counts how often the screen has been focused again. As `refreshKey` of `useAnswer`, it reloads data at each visit. */
export function useReturnCount() {
  const isFocused = useIsFocused();
  const [{ wasFocused, returns }, set] = useState({ wasFocused: isFocused, returns: 0 });
  if (wasFocused !== isFocused) set({ wasFocused: isFocused, returns: returns + Number(isFocused) });
  return returns;
}
