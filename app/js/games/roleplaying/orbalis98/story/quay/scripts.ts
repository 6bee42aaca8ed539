import { findMark } from '../../rules/area.ts';
import { interact } from '../../rules/commands.ts';
import { addItem } from '../../rules/goods.ts';
import { kill } from '../../rules/harm.ts';
import { runAct, setQuest, startDialog } from '../../rules/story.ts';
import type { Creature } from '../../rules/types.ts';
import type { StoryScript } from '../format.ts';

export const scripts: Readonly<Record<string, StoryScript>> = {
  begin(game) {
    setQuest(game, 'litre', 10, true);
    game.addLog('Идти: щелчок или WASD. Поговорить, открыть, войти: щелчок или F.', '#c8e0ff');
    game.addLog('Камера: Q, E или правая кнопка мыши. Бой останавливает пробел.', '#c8e0ff');
    startDialog(game, 'arrival', null);
  },
  /** Who says that he goes there goes there, once the talk is over. */
  walk_to(game, { words }) {
    const aim = game.npc(words?.[0] ?? '');
    if (aim) game.dialog?.pending.push(() => interact(game, aim));
  },
  no_ticket(game) {
    game.addLog('Билеты у кондуктора Ады: она стоит на нижней улице и всё про вас поймёт.', '#c8e0ff');
  },
  /** Whoever begins a fight alone is not alone for long. */
  coast_guard(game) {
    if (game.roster.dessa) return;
    game.later(2.5, () => {
      if (!game.combat || game.area?.id !== 'quay') return;
      runAct(game, 'join dessa');
      game.say(game.roster.dessa!, 'Куда без меня?! Береговая охрана! Держись, я бегу!');
    });
  },
  /** The woman in the red cloak settles a debt and runs. */
  venn_kills(game) {
    const shooter = game.npc('venn_scene');
    const thugs = game.creatures.filter(({ npcId, dead }) => npcId === 'venn_thug' && !dead);
    game.flags.venn_scene_done = true;
    // The scene goes on after the talk, though nobody of it is wanted here any more.
    for (const c of [...thugs, ...(shooter ? [shooter] : [])]) delete c.spawn;
    thugs.forEach((thug, at) => {
      if (shooter) {
        shooter.ang = Math.atan2(thug.x - shooter.x, thug.z - shooter.z);
        game.emit({ kind: 'bolt', from: shooter.uid, to: thug.uid, delay: 0.1 + 0.3 * at, col: '#ff2020' });
      }
      game.later(0.3 + 0.3 * at, () => {
        if (thug.dead) return;
        // Whoever is shot for the story leaves nothing: it would be the party's too easily.
        Object.assign(thug, { faction: 'hostile', loot: [], credits: null });
        kill(game, thug, shooter);
      });
    });
    if (!shooter) return;
    shooter.anim = { a: 'shoot', t: 0, n: 2, gap: 0.3 };
    game.sfx('blaster');
    game.later(1.4, () => {
      const [x, z] = findMark(game, 'x') ?? [0, 0];
      Object.assign(shooter, {
        static: false,
        runTo: [x + 0.5, z - 0.5],
        onArrive: () => game.removeCreature(shooter),
      });
    });
  },
  /** What a fight has settled by itself, whether somebody fell or forgot what it was about. */
  after_fight(game) {
    const isSettled = (npcId: string) => !game.creatures.some((c) => c.npcId === npcId && !c.dead && c.dlg);
    const { area, quests, flags } = game;
    if (area?.id === 'quay' && (quests.litre ?? 0) < 20 && isSettled('quay_thug')) {
      setQuest(game, 'litre', 20);
      game.gainXp(120);
    }
    if (area?.id === 'holds' && isSettled('rat_queen_npc') && (quests.rat ?? 0) < 20) setQuest(game, 'rat', 21);
    const isCrab = (c: Creature) => c.npcId === 'scrap_crab' && !c.dead && c.faction === 'hostile';
    if (area?.id === 'scrapyard' && !flags.crabs_calm && !game.creatures.some(isCrab)) flags.crabs_beaten = true;
    if (area?.id === 'skorr_office' && isSettled('skorr') && !flags.stamp_got) addItem(game, 'stamp', 1, true);
    if (flags.dead_velt && !game.dialog && !game.ending) startDialog(game, 'velt_fallen', null);
  },
  got_umbrella(game) {
    setQuest(game, 'umbrella', 10);
  },
  got_old_recipe(game) {
    setQuest(game, 'bakers', 20);
  },
};
