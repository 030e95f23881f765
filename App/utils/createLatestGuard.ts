/** Numbers the requests for each subject, so that an answer can be dropped if a newer request has been sent since. */
export function createLatestGuard<Subject = string>() {
  const newestRequests = new Map<Subject, number>();
  let lastRequest = 0;
  const createNewestCheck = (subject: Subject) => {
    const request = newestRequests.get(subject);
    return () => newestRequests.get(subject) === request;
  };
  return {
    /** Call this when a request is sent. The returned function checks whether that request is still the newest. */
    start(subject: Subject) {
      newestRequests.set(subject, ++lastRequest);
      return createNewestCheck(subject);
    },
    /** Like `start`, for a request that only continues the newest one. */
    continue: createNewestCheck,
  };
}
