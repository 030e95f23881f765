/** Numbers the requests for each subject, so that an answer can be dropped if a newer request has been sent since. */
export function createLatestGuard<Subject = string>() {
  const newest = new Map<Subject, number>();
  let last = 0;
  const follow = (subject: Subject) => {
    const request = newest.get(subject);
    return () => newest.get(subject) === request;
  };
  return {
    /** Call this when a request is sent. The returned function checks whether that request is still the newest. */
    begin(subject: Subject) {
      newest.set(subject, ++last);
      return follow(subject);
    },
    /** Like `begin`, for a request that only continues the newest one. */
    follow,
  };
}
