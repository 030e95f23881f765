import type { AxiosResponse } from 'axios';

/** The final URL after all redirects. */
export const finalUrlOf = ({ request }: Pick<AxiosResponse<unknown>, 'request'>): string | undefined => {
  const {
    responseURL,
    res,
    url: fetchedUrl,
  } = (request ?? {}) as {
    responseURL?: string;
    res?: { responseUrl?: string };
    url?: string;
  };
  return responseURL ?? res?.responseUrl ?? fetchedUrl;
};
