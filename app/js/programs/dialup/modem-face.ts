import { make } from '#shell/controls/make.ts';

export interface Lights {
  element: HTMLElement;
  /** Lets the lamps burn or flicker as they do at this stage of a call. */
  show(stage: string): void;
}

const lamps = ['MR', 'TR', 'SD', 'RD', 'CD', 'OH'];

/** Lamps that burn, and after the stroke those that flicker. */
const patterns: Record<string, string> = {
  off: 'MR/',
  tone: 'MR TR OH/',
  dialling: 'MR TR OH/SD',
  ringing: 'MR TR OH/',
  busy: 'MR TR/OH',
  handshake: 'MR TR OH/SD RD',
  carrier: 'MR TR OH CD/',
  online: 'MR TR OH CD/SD RD',
};

/** The front of the modem. */
export function modemFace(): Lights {
  const lights = lamps.map((name) => make('span', 'modem-lamp', make('i'), name));
  return {
    element: make('div', 'modem-face', ...lights, make('b', '', 'FAXMODEM 33.6')),
    show(stage) {
      const [burning = '', flickering = ''] = (patterns[stage] ?? patterns.off!).split('/');
      lamps.forEach((name, index) => {
        lights[index]!.classList.toggle('is-lit', burning.split(' ').includes(name));
        lights[index]!.classList.toggle('is-busy', flickering.split(' ').includes(name));
      });
    },
  };
}
