import { fillBox } from '#lib/canvas.ts';
import { TEAM } from '../picture/gfx.ts';
import { itemIcon, spell } from '../picture/icons.ts';
import { icon } from '../picture/looks.ts';
import type { Game } from '../rules/game.ts';
import type { UI } from '../ui.ts';

/** Everybody with what they have done and what they wear. */
export function drawScore(ui: UI, game: Game, top: number): void {
  const { R, S, lang } = ui;
  R.panel(40, top, 720, 376, { title: S.scoreboard });
  for (const team of [0, 1]) {
    const y = top + 40 + team * 168;
    R.text(S.sides[team]!, 56, y + 2, { bold: true, serif: true, size: 14, color: TEAM[team]!.light });
    const { inhibs } = game.teamStats[team]!;
    const dragons = game.dragonStacks[team]!;
    R.text(
      lang === 'en' ? `dressing rooms: ${inhibs}, dragons: ${dragons}` : `гримёрки: ${inhibs}, драконы: ${dragons}`,
      122,
      y + 2,
      { size: 9, color: '#c8c0dc', most: 160 },
    );
    const heads: readonly (readonly [number, string])[] = [
      [340, lang === 'en' ? 'felled / fell / helped' : 'уложил / упал / помог'],
      [452, lang === 'en' ? 'finished' : 'добил'],
      [518, lang === 'en' ? 'gold' : 'золото'],
    ];
    for (const [x, head] of heads) R.text(head, x, y + 2, { align: 'center', size: 9, color: '#a8a0c0' });
    game.champs
      .filter((one) => one.team === team)
      .forEach((champ, index) => {
        const row = y + 9 + index * 29;
        fillBox(
          R.ctx,
          champ === ui.player
            ? 'rgba(90,220,110,0.2)'
            : index % 2
              ? 'rgba(255,255,255,0.04)'
              : 'rgba(255,255,255,0.08)',
          50,
          row,
          700,
          27,
        );
        R.icon(icon(champ.skinId, 24), 54, row + 1, 24);
        champ.spells.forEach((id, at) => void R.icon(spell(id, 18), 82 + at * 20, row + 4, 18));
        R.text(`${champ.level}`, 134, row + 18, { align: 'center', bold: true, color: '#ffe070' });
        R.text(`${R.L(champ.def.name)}`, 150, row + 12, { bold: true, size: 10 });
        R.text(champ.name, 150, row + 23, { size: 9, color: '#b8b0cc', most: 120 });
        R.text(`${champ.kills} / ${champ.deaths} / ${champ.assists}`, 340, row + 18, { align: 'center', bold: true });
        R.text(String(champ.cs), 452, row + 18, { align: 'center' });
        R.text(
          team === ui.viewTeam || ui.spectator || game.winner >= 0 ? String(Math.floor(champ.gold)) : '?',
          518,
          row + 18,
          { align: 'center', color: '#ffd850' },
        );
        champ.items.forEach((item, at) => {
          if (item) R.icon(itemIcon(item.id, 24), 558 + at * 27, row + 1, 24);
          R.frame(558 + at * 27, row + 1, 24, '#3a3450');
        });
      });
  }
}
