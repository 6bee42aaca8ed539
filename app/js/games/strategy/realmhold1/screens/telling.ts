import type { GameUI } from '../game-ui.ts';
import type { Visit } from '../rules/places.ts';
import type { StepResult } from '../rules/steps.ts';
import type { Hero, LevelUp } from '../rules/types.ts';
import type { SoundName } from '../sound.ts';
import { BOX_LINE } from '../tables/constants.ts';
import { exchange } from './boxes.ts';
import { wrapText } from './wrap.ts';

const soundOf: Readonly<Record<string, SoundName>> = {
  mine: 'mine',
  mill: 'mill',
  gold: 'gold',
  artifact: 'artifact',
  well: 'well',
  fountain: 'fountain',
  temple: 'temple',
  obelisk: 'obelisk',
  lighthouse: 'lighthouse',
  stone: 'stone',
  shrine: 'shrine',
  camp: 'camp',
  wreck: 'wreck',
  empty: 'refuse',
  full: 'refuse',
  town_taken: 'victory',
  town: 'town',
  signpost: 'click',
};

/** Shows and sounds what a step has led to. */
export function tellStep(ui: GameUI, hero: Hero, { event, visit, otherId }: StepResult): void {
  const { world } = ui;
  if (!world) return;
  if (event === 'battle') ui.enterCombat();
  else if (event === 'meet') exchange(ui, hero, world.getHero(otherId)!);
  else if (event === 'board' || event === 'land') {
    ui.audio.card.play(event);
    ui.playOwnMusic();
    ui.status.tell(event === 'board' ? 'Посадка заняла весь день.' : 'Высадка заняла весь день.');
  }
  if (visit) tellVisit(ui, hero, visit);
  ui.checkWorldEndState();
}

export function tellVisit(ui: GameUI, hero: Hero, visit: Visit): void {
  const { event, title, lines = [], short, levelUps = [] } = visit;
  if (event === 'prompt') {
    ui.openInteractiveObjectPrompt(hero, visit.object!);
    return;
  }
  ui.audio.card.play(soundOf[event] ?? 'pickup');
  if (short) ui.rise(hero.x, hero.y, short);
  if (event === 'town' || event === 'town_taken') {
    const town = ui.world!.getTownAt(hero.x, hero.y);
    if (town) ui.world!.selectedTownId = town.id;
    if (event === 'town' && town) ui.enterTown(town.id);
  }
  if (title)
    ui.showInfoModal(title, [
      ...lines.flatMap((line) => wrapText(line, BOX_LINE)),
      ...ui.formatLevelUpLines(hero, levelUps),
    ]);
  else if (levelUps.length > 0) tellLevelUps(ui, hero, levelUps);
}

export function tellLevelUps(ui: GameUI, hero: Hero, levelUps: readonly LevelUp[]): void {
  if (levelUps.length === 0) return;
  ui.audio.card.play('level');
  ui.showInfoModal('Новый уровень', ui.formatLevelUpLines(hero, levelUps));
}
