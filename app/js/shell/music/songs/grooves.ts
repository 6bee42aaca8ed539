/** Drum patterns that several tunes share; a section takes one with `...grooves.house`. */
export const grooves = {
  house: { kick: 'X...x...x...x...', clap: '....x.......x...', openHat: '..x...x...x...x.', hat: 'xx.oxx.oxx.oxx.o' },
  bossa: { softKick: 'x.....x.x.....x.', rim: 'x..x..x...x..x..', shaker: 'x.o.x.o.x.o.x.o.' },
  slow: { softKick: 'x.....x...x.....', snare: '....o.......x...', shaker: 'x.o.x.o.x.oox.o.' },
  rock: { kick: 'X.....x.x.x.....', snare: '....X.......X...', hat: 'x.o.x.o.x.o.x.o.' },
  polka: { softKick: 'x.......x.......', brush: '....x.......x.x.', hat: '..o...o...o...o.' },
  swing: { softKick: 'o.......o.......', brush: 'o...x...o...x...', ride: 'x...x.o.x...x.o.' },
  funk: { kick: 'X..x......x..x..', snare: '....X..o.o..X..o', hat: 'xoxoxoxoxoxoxoxo' },
  jungle: { kick: 'X.x.......x.....', snare: '....X..o.o..X..o', ride: 'x...x...x...x...', shaker: 'xoxoxoxoxoxoxoxo' },
  march: { softKick: 'x...x...x...x...', snare: 'x.ooo.x.x.ooo.xo', triangle: '....x.......x...' },
  waltz: { softKick: 'x...........', brush: '....x...x...' },
} as const;
