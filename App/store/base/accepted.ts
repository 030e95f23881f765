/** Older calls resolve even when the server has refused: what they give then holds an error code. */
export function accepted<T>(answer: T): T {
  const { errorCode } = (answer ?? {}) as { errorCode?: string | number };
  if (errorCode !== undefined && Number(errorCode) !== 200) throw answer;
  return answer;
}
