export interface Level {
  name: string;
  /** Who stands on the other side. */
  rival: string;
  colours: { shirt: string; trim: string; shorts: string; socks: string; helmet: string };
  about: string;
  /** Top speed, compared with ours. */
  pace: number;
  /** Seconds between two thoughts. */
  think: number;
  /** How often they pass, check and shoot from afar, 0 to 1. */
  passes: number;
  checks: number;
  range: number;
  /** How many of them run after the puck at once. */
  hunters: number;
  /** How much of the goal their goalkeeper covers. */
  keeper: number;
}

/** Three ways to play, not one in three speeds. */
export const levels = {
  easy: {
    name: 'Двор',
    rival: 'Двор № 6',
    colours: { shirt: '#3f8a4c', trim: '#f0e8d0', shorts: '#4a4038', socks: '#c8a060', helmet: '#d8d0c0' },
    about: 'Все бегут за шайбой. Все.',
    pace: 0.86,
    think: 0.42,
    passes: 0.12,
    checks: 0.1,
    range: 180,
    hunters: 3,
    keeper: 0.92,
  },
  normal: {
    name: 'Секция',
    rival: 'Термос',
    colours: { shirt: '#2c58a8', trim: '#f2f4f8', shorts: '#1c2c4c', socks: '#f2f4f8', helmet: '#f2f4f8' },
    about: 'Держат места. Отдают пас. Здороваются.',
    pace: 0.95,
    think: 0.28,
    passes: 0.5,
    checks: 0.32,
    range: 250,
    hunters: 1,
    keeper: 0.96,
  },
  hard: {
    name: 'Сборная завода',
    rival: 'Ледокол',
    colours: { shirt: '#2a2c34', trim: '#e0b040', shorts: '#1a1c22', socks: '#e0b040', helmet: '#2a2c34' },
    about: 'Двое давят, третий ждёт у ворот. Проходная закрыта.',
    pace: 1.02,
    think: 0.17,
    passes: 0.8,
    checks: 0.7,
    range: 300,
    hunters: 2,
    keeper: 1.04,
  },
} satisfies Record<string, Level>;
export type Difficulty = keyof typeof levels;

export const own = {
  name: 'Самовар',
  colours: { shirt: '#c8323c', trim: '#f6f2e6', shorts: '#2a2430', socks: '#f6f2e6', helmet: '#f6f2e6' },
};
