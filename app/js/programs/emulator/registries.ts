/*
 * Puts the cartridge classes on `window` as soon as it is imported; there is nothing to call.
 * Whoever looks up a class there has to be run after this import.
 */
import { AcornDuo } from './cartridges/acornduo/acornduo.ts';
import { BladeClash } from './cartridges/bladeclash/bladeclash.ts';
import { BlockDash } from './cartridges/blockdash/blockdash.ts';
import { DropStack } from './cartridges/dropstack/dropstack.ts';
import { InkPanel } from './cartridges/inkpanel/inkpanel.ts';
import { IsleHop } from './cartridges/islehop/islehop.ts';
import { JungleGuns } from './cartridges/jungleguns/jungleguns.ts';
import { RingRush } from './cartridges/ringrush/ringrush.ts';
import { TankYard } from './cartridges/tankyard/tankyard.ts';
import type { CartridgeClass } from './kit/cartridge.ts';

/** Cartridge classes by their rom ids: of the 8-bit console, and of the others. */
declare global {
  // Both fields are optional, since they are undefined until the assignments below have run.
  interface Window {
    EmuVantorCores?: Record<string, CartridgeClass>;
    Emu16BitCores?: Record<string, CartridgeClass>;
  }
}

// The keys are the ids that labels and manuals use too, so a renamed one has to change in all
// three.
window.EmuVantorCores = { tankyard: TankYard, blockdash: BlockDash, jungleguns: JungleGuns, acornduo: AcornDuo };
window.Emu16BitCores = {
  ringrush: RingRush,
  bladeclash: BladeClash,
  inkpanel: InkPanel,
  islehop: IsleHop,
  dropstack: DropStack,
};
