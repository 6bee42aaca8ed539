/*
 * Draws the two screens around a match: the loading cards before it and the result after it. Both
 * only read the state of the UI and paint it anew on each call; the buttons of the result screen
 * carry the actions that lead on. The loading bar follows the queue of picture jobs, or the
 * preparation steps where no jobs were counted.
 */
import { fillBox } from '#lib/canvas.ts';
import { TEAM } from '../picture/gfx.ts';
import { splash } from '../picture/looks.ts';
import type { Unit } from '../rules/types.ts';
import type { UI } from '../ui.ts';
import { GOLD } from '../view/measures.ts';
import { drawBg } from './hub.ts';
import { paintChest } from './overlays.ts';
import { drawScore } from './score.ts';

/** Ten cards while the make-up dries. */
export function drawLoading(ui: UI): void {
  const { R, S, g } = ui;
  drawBg(ui, 0.7);
  // These are the keys of jobs still waiting, so a card shows its picture only once its own job
  // has left the queue.
  const painted = new Set(ui.jobs.map(({ key }) => key));
  for (const team of [0, 1]) {
    g!.champs
      .filter((one) => one.team === team)
      .forEach((champ, index) => {
        const [x, y] = [30 + index * 150, 30 + team * 262];
        fillBox(R.ctx, '#14101f', x, y, 138, 226);
        if (!painted.has(`l:${champ.skinId}`)) R.ctx.drawImage(splash(champ.skinId, 138, 172, 'tall'), x, y);
        R.blocks.bevel(x - 2, y - 2, 142, 230, champ === ui.player ? '#70ff80' : TEAM[team]!.main, TEAM[team]!.dark, 2);
        R.text(R.L(champ.def.name), x + 69, y + 189, {
          align: 'center',
          bold: true,
          serif: true,
          size: 14,
          color: GOLD,
        });
        R.text(champ.name, x + 69, y + 204, { align: 'center', size: 10, most: 130 });
        // The lane comes from the bot's brain, then from the player's pick, then from the
        // champion's first usual lane.
        R.text(S[(champ.brain?.lane ?? ui.pick.lane ?? champ.def.lanes[0])!], x + 69, y + 218, {
          align: 'center',
          size: 9,
          color: '#a8a0c0',
        });
      });
  }
  // With 40 jobs counted and 10 left the bar stands at 0.75. The minimum of 1 avoids dividing by
  // zero when there are no steps.
  const share = ui.loadJobs ? 1 - ui.jobs.length / ui.loadJobs : ui.stepI / Math.max(1, ui.steps.length);
  R.blocks.bar(30, 562, 738, 8, share, GOLD, '#18122a');
  R.text(S.tips[(ui.loadJobs + (g?.champs[0]?.def.id.length ?? 0)) % S.tips.length]!, 400, 588, {
    align: 'center',
    size: 11,
    color: '#ffe8b0',
    most: 740,
  });
  R.text(S.loading, 400, 274, { align: 'center', bold: true, serif: true, size: 13, color: '#ffffff' });
}

/** Who has worn the evening best: deeds, and what hangs on them. */
function bestDressed(champs: readonly Unit[]): Unit {
  // Ten kills, four assists, two deaths, 100 cs and six items make 30 + 6 - 3 + 5 + 6 = 44.
  const worth = ({ kills, assists, deaths, items, cs }: Unit) =>
    kills * 3 + assists * 1.5 - deaths * 1.5 + cs / 20 + items.filter(Boolean).length;
  // Sorts a copy, so the match keeps its order; ties go to the earlier champion. The list must not
  // be empty.
  return [...champs].sort((one, other) => worth(other) - worth(one))[0]!;
}

export function drawEnd(ui: UI): void {
  const { R, S, g, player, hasChest } = ui;
  drawBg(ui, 0.72);
  const isWon = g!.winner === ui.viewTeam;
  const title = ui.spectator ? S.sides[g!.winner]! : isWon ? S.victory : S.defeat;
  R.text(title, 400, 46, { align: 'center', bold: true, serif: true, size: 40, color: isWon ? '#ffe070' : '#c8a8ff' });
  R.text(ui.spectator ? S.spectated : isWon ? S.victoryLine : S.defeatLine, 400, 68, {
    align: 'center',
    size: 12,
    color: '#e8e0f0',
  });
  drawScore(ui, g!, 80);
  const best = bestDressed(g!.champs);
  fillBox(R.ctx, 'rgba(10,8,24,0.85)', 40, 464, 720, 78);
  R.text(`${S.best}: ${R.L(best.def.name)} (${best.name})`, 60, 488, { bold: true, color: GOLD, most: 400 });
  // Undefined means chests are not spoken of at all, while false still tells the player that none
  // was given.
  if (player && hasChest !== undefined) {
    paintChest(R.ctx, 706, 508, 0.9, 0);
    R.wrap(hasChest ? S.chestGiven : S.chestNone, 60, 508, 570, { size: 11, color: '#e8e0f0' });
  }
  R.button(60, 552, 200, 34, S.toHub, 'endHub', { act: () => ui.go('title') });
  R.button(300, 552, 200, 34, S.again, 'endAgain', { act: () => ui.go('select') });
  if (player && hasChest)
    R.button(540, 552, 200, 34, S.openChest, 'endChest', {
      isActive: Math.sin(ui.t * 5) > 0,
      act: () => ui.openChests(),
    });
}
