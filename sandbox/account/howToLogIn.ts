import data from './data.json';

/** The one-time code that is accepted everywhere. */
export const CODE = '123456';

const [member] = data.members;
/** Printed when the app opens, because guests can't order. */
export const howToLogIn = `  To log in: ${member?.profile.uid}, password ${member?.password}
  One-time codes are not sent. They are always ${CODE}.
`;
