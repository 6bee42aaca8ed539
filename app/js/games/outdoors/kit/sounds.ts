/** The arrow goes on in a menu, and something is chosen: `pitch` is the game's own. */
export const menuSounds = (pitch: number) => ({
  move: [{ f: pitch, dur: 0.025, vol: 0.12, wave: 'triangle' as const }],
  choose: [
    { f: pitch, dur: 0.04, vol: 0.16, wave: 'triangle' as const },
    { at: 0.05, f: pitch * 1.5, dur: 0.07, vol: 0.16, wave: 'triangle' as const },
  ],
});
