import { pinnetSystem } from '../companions/system.ts';
import { answer, mayRemark } from '../hooks.ts';
import { appPinnet } from '../pinnet.ts';
import type { EffectChanges } from '../system/effects.ts';

/** What the machine tells the character, its other half answers. */
answer({
  onRecycleBinEmptied: (items) => pinnetSystem.onRecycleBinEmptied(items),
  onOfficeGameShortcut: (game) => pinnetSystem.onOfficeGameShortcut(game),
  onPowerSettingsChanged: (previous, next) => pinnetSystem.onPowerSettingsChanged(previous, next),
  onPowerSchemeDeleted: (name) => pinnetSystem.onPowerSchemeDeleted(name),
  onPowerHelp: (page) => pinnetSystem.onPowerHelp(page),
  onMonitorStandbyWake: () => pinnetSystem.onMonitorStandbyWake(),
  onHardDiskSpinDown: () => pinnetSystem.onHardDiskSpinDown(),
  onHardDiskWake: () => pinnetSystem.onHardDiskWake(),

  onDisplayEffectsChanged(changes) {
    if (!mayRemark()) return;
    const reaction = pinnetSystem.displayEffectReaction(changes as EffectChanges);
    if (!reaction || !appPinnet.speak(reaction.text, reaction.actions, reaction.mood, 10_000)) return;
    reaction.onShow?.(appPinnet);
  },
});
