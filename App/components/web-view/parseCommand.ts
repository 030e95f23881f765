export interface Command {
  action?: unknown;
  link?: unknown;
  'close-btn-pressed'?: unknown;
}

/** The command in a web page's message to the app. */
export function parseCommand(text: string): Command | undefined {
  try {
    return (JSON.parse(text) as Command | null) ?? undefined;
  } catch {
    return undefined;
  }
}
