/**
 * The one namespace of the suite. Each module adds itself and tells its type by merging into `Suite`:
 *
 *   MW204.Radio = Radio;
 *   declare module '../mw204.ts' { interface Suite { Radio?: typeof Radio } }
 *
 * What a caller can do without is marked as optional there and called with `?.`.
 */
// biome-ignore lint/suspicious/noEmptyInterface: modules merge their members into it
export interface Suite {}

/** The tables stand before any module runs. */
export const MW204 = { SPACES: {}, ObTypes: {}, EditExtra: {}, DrawExtra: {} } as unknown as Suite;

declare global {
  interface Window {
    MW204?: Suite;
  }
}
if (typeof window !== 'undefined') window.MW204 = MW204;
