import { parseArgs } from 'node:util';

export interface Options {
  readonly window: boolean;
  readonly port?: number;
  /** Runs from a builder's tree: nothing is recovered or updated. */
  readonly dev: boolean;
  /** Goes to the desktop at once, past the launcher. */
  readonly desktop: boolean;
}

const usage = `npm start -- [--no-window] [--port N]
  --no-window   only serves Orvane, and prints the address
  --port N      serves on this port; 0 takes a free one`;

/** The words behind the command; wrong ones end the program with an explanation. */
export function readOptions(words: string[]): Options {
  try {
    return parse(words);
  } catch (error) {
    console.error(`${(error as Error).message}\n${usage}`);
    process.exit(2);
  }
}

function parse(words: string[]): Options {
  const { values } = parseArgs({
    args: words,
    options: {
      'no-window': { type: 'boolean', default: false },
      port: { type: 'string' },
      dev: { type: 'boolean', default: false },
      desktop: { type: 'boolean', default: false },
    },
  });
  const port = values.port === undefined ? undefined : Number(values.port);
  if (port !== undefined && !(Number.isInteger(port) && port >= 0 && port < 65536)) {
    throw new Error(`${values.port} is no port: give a number from 0 to 65535`);
  }
  return { window: !values['no-window'], port, dev: values.dev, desktop: values.desktop };
}
