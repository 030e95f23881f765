/** Numbers requests by what they are for, so that an answer can be dropped when a newer request has overtaken it. */
export function createLatestGuard<Subject = string>() {
  const newest = new Map<Subject, number>();
  let last = 0;
  const follow = (subject: Subject) => {
    const request = newest.get(subject);
    return () => newest.get(subject) === request;
  };
  return {
    /** Call this when a request is sent. The returned function tells whether that request is still the newest. */
    begin(subject: Subject) {
      newest.set(subject, ++last);
      return follow(subject);
    },
    /** The same for a request that only goes on with what the newest one has begun. */
    follow,
  };
}
