import type { StoryScript } from '../format.ts';

export const scripts: Readonly<Record<string, StoryScript>> = {
  begin(game) {
    game.setQuest('litre', 10, true);
    game.addLog('Идти: щелчок или WASD. Поговорить, открыть, войти: щелчок или F.', '#c8e0ff');
    game.addLog('Камера: Q, E или правая кнопка мыши. Бой останавливает пробел.', '#c8e0ff');
    game.startDialog('arrival', null);
  },
  no_ticket(game) {
    game.addLog('Билеты у кондуктора Ады на нижней улице.', '#c8e0ff');
  },
  /** The woman in the red cloak settles a debt and runs. */
  venn_kills(game) {
    const shooter = game.npc('venn_scene');
    const thugs = game.creatures.filter(({ npcId, dead }) => npcId === 'venn_thug' && !dead);
    game.flags.venn_scene_done = true;
    thugs.forEach((thug, at) => {
      if (shooter) {
        shooter.ang = Math.atan2(thug.x - shooter.x, thug.z - shooter.z);
        game.emit({ kind: 'bolt', from: shooter.uid, to: thug.uid, delay: 0.1 + 0.3 * at, col: '#ff2020' });
      }
      game.later(0.3 + 0.3 * at, () => {
        if (thug.dead) return;
        // Whoever is shot for the story leaves nothing: it would be the party's too easily.
        Object.assign(thug, { faction: 'hostile', loot: [], credits: null });
        game.kill(thug, shooter);
      });
    });
    if (!shooter) return;
    shooter.anim = { a: 'shoot', t: 0, n: 2, gap: 0.3 };
    game.sfx('blaster');
    game.later(1.4, () => {
      const [x, z] = game.findMark('x') ?? [0, 0];
      Object.assign(shooter, {
        static: false,
        runTo: [x + 0.5, z - 0.5],
        onArrive: () => game.removeCreature(shooter),
      });
    });
  },
  /** What a fight has settled by itself. */
  after_fight(game) {
    if ((game.quests.litre ?? 0) === 10 && game.flags.dead_quay_thug && !game.npc('quay_thug')) {
      game.setQuest('litre', 20);
      game.gainXp(120);
    }
    if (game.flags.dead_rat_queen_npc && (game.quests.rat ?? 0) < 20) game.setQuest('rat', 21);
    if (game.flags.dead_skorr && !game.flags.stamp_got) {
      game.flags.stamp_got = true;
      game.addItem('stamp', 1, true);
    }
    if (game.flags.dead_velt && !game.dialog) game.startDialog('velt_fallen', null);
  },
  got_umbrella(game) {
    game.setQuest('umbrella', 10);
  },
  got_old_recipe(game) {
    game.setQuest('bakers', 20);
  },
};
