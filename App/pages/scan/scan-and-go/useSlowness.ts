import { useEffect, useState } from 'react';

/** What is over sooner needs no sign that it is under way. */
const SOON = 600;
/** Not everything has an end that the app hears of. */
const PATIENCE = 15_000;

/** Whether something takes so long that the shopper has to see it. */
export function useSlowness() {
  const [isSlow, setSlow] = useState(false);
  const [work] = useState(() => {
    let timers: ReturnType<typeof setTimeout>[] = [];
    const end = () => {
      timers.forEach(clearTimeout);
      setSlow(false);
    };
    const begin = () => {
      end();
      timers = [setTimeout(() => setSlow(true), SOON), setTimeout(end, PATIENCE)];
    };
    return { begin, end };
  });
  useEffect(() => work.end, [work]);
  return { isSlow, ...work };
}
