/*
 * Takes the match's events one by one and turns them into sounds, spoken lines and text on the
 * screen. What happens to the viewed player is mostly played flat, the rest from its place in the
 * arena. Pickups, frags and the end of a match need more decisions and have methods of their own.
 * Between events only the last player to beat the local one is remembered, and begin must clear
 * that before a new match.
 */
import { obituary, obituaryInRussian } from '../rules/obituaries.ts';
import type { GameEvent, Player } from '../rules/records.ts';
import { hasWon, standings } from '../rules/score.ts';
import { itemOf, WEAPONS, WP } from '../rules/tables.ts';
import { lines } from '../sound/announcer.ts';
import type { Listener } from '../sound/audio.ts';
import { BOTS } from '../texts/cast.ts';
import { awardNames } from '../view/signs.ts';
import type { UI } from './ui.ts';

const beasts = new Set(['chitterz', 'coombert']);
/**
 * An ending for sound keys, so that 'jump' may become 'jump_beast' or 'jump_high'. Beasts are
 * checked first, so their gender plays no part.
 */
const kindOf = ({ model, gender }: Player) => (beasts.has(model) ? '_beast' : gender === 'f' ? '_high' : '');
/**
 * Pickups that are also spoken aloud, but just to the player who is being viewed.
 */
const announced = { quad: 'quad', battlesuit: 'battlesuit', regen: 'regen', compote: 'compote' } as const;

/** Turns what happened into sounds and lines of text. */
export class Hearing {
  private readonly ui: UI;
  /** Who beat the player last. */
  private nemesis: Player | undefined;

  constructor(ui: UI) {
    this.ui = ui;
  }

  begin(): void {
    this.nemesis = undefined;
  }

  hear(event: GameEvent): void {
    const { ui } = this;
    const { audio, game, hud, time } = ui;
    if (!game) return;
    // The player whose eyes are used, who need not be game.local. Sounds go by this one; taking
    // the view, revenge and the final verdict go by game.local.
    const me = ui.viewPlayer();
    const listener: Listener = ui.listener;
    const { say } = ui.stage.words;
    const isRussian = ui.stage.words.language === 'ru';
    const from = (p: Player, key: string, vol = 1) =>
      p === me ? audio.play(key, { vol }) : audio.at(key, p.ps.origin, listener, { vol });
    /** In his own voice, or with a mere sound when he has not been taught it. */
    const cry = (p: Player, about: 'pain' | 'death', vol: number) =>
      from(p, `${about} ${p.model}`, vol) ?? from(p, `${about}${kindOf(p)}`, vol * 0.7);
    // A playback rate between 0.94 and 1.06, so that repeated sounds are not quite alike.
    const vary = () => 0.94 + Math.random() * 0.12;

    switch (event.t) {
      case 'fire': {
        const key =
          event.weapon === WP.GAUNTLET
            ? 'saw_hit'
            : event.weapon === WP.LIGHTNING
              ? undefined
              : WEAPONS[event.weapon]!.key;
        // Lightning has no key here and makes no shot sound, with quad or without.
        if (key) from(event.p, key, event.p === me ? 0.6 : 0.75);
        if (event.quad && event.weapon !== WP.LIGHTNING) from(event.p, 'quad_shot', 0.4);
        break;
      }
      case 'explode':
        audio.at(
          event.kind === 'plasma' ? 'explode_small' : event.kind === 'bfg' ? 'explode_bfg' : 'explode',
          event.pos,
          listener,
          { rate: vary() },
        );
        break;
      case 'bullet':
        // About one bullet in three is heard, with either of two sounds.
        if (Math.random() < 0.35)
          audio.at(Math.random() < 0.5 ? 'ricochet' : 'ricochet2', event.pos, listener, { vol: 0.22, rate: vary() });
        break;
      case 'bounce':
        audio.at('bounce', event.pos, listener, { vol: 0.6 });
        break;
      case 'gib':
        audio.at('gib', event.pos, listener);
        break;
      case 'pain': {
        cry(event.p, 'pain', 0.65);
        if (event.p === me) ui.feelPain(event.amount);
        break;
      }
      case 'death':
        // A gibbed player gives no cry; the gib event has its own sound.
        if (!event.gibbed) cry(event.p, 'death', 0.85);
        break;
      case 'jump':
        from(event.p, `jump${kindOf(event.p)}`, 0.4);
        break;
      case 'land':
        from(event.p, 'land', 0.4);
        break;
      case 'fall':
        from(event.p, 'fall', event.far ? 1 : 0.7);
        break;
      case 'footstep':
        // Gives keys such as 'step1' or 'step_metal2'. The viewed player's own steps are much
        // quieter, so that those of others stand out.
        from(event.p, `step${event.metal ? '_metal' : ''}${Math.random() < 0.5 ? 1 : 2}`, event.p === me ? 0.12 : 0.34);
        break;
      case 'jumppad':
        from(event.p, 'pad', 0.7);
        break;
      case 'teleport_in':
      case 'teleport_out':
        audio.at('teleport', event.pos, listener, { vol: 0.7 });
        break;
      case 'spawn':
        from(event.p, 'spawn', 0.4);
        if (event.p === game.local && ui.mode === 'play') ui.takeView(event.p);
        break;
      case 'pickup':
        this.hearPickup(event, from);
        break;
      case 'respawn':
        audio.at('respawn', event.item.pos, listener, { vol: 0.5 });
        if (event.item.def.type === 'powerup') hud.say(`${say(event.item.def.name)}!`, time, '#80c0ff');
        break;
      case 'noammo':
        if (event.p === me) audio.play('noammo');
        break;
      case 'switch':
        from(event.p, 'switch', 0.35);
        break;
      case 'use_medkit':
        from(event.p, 'medkit');
        break;
      case 'battlesuit':
        from(event.p, 'suit', 0.5);
        break;
      case 'regen':
        from(event.p, 'regen', 0.5);
        break;
      case 'gesture':
        from(event.p, 'taunt', 0.7);
        break;
      case 'rail':
        // The checks run when the 1150 milliseconds are over, not at the shot: by then the player
        // may have died, changed weapons or left the match.
        if (event.p === me)
          ui.stage.life.after(
            1150,
            () => ui.mode === 'play' && me.weapon === WP.RAILGUN && me.alive && audio.play('rail_ready', { vol: 0.25 }),
          );
        break;
      case 'hit':
        // A match without a local player shows no hit marks, even for the player being viewed.
        if (event.p !== me || !game.local) break;
        hud.hit(time);
        audio.play(event.amount > 50 ? 'hit_hard' : 'hit', { vol: 0.45 });
        break;
      case 'award':
        if (event.p !== me) break;
        hud.award(event.award, time);
        audio.play('award', { vol: 0.6 });
        ui.audio.say(event.award);
        hud.tell(say(awardNames[event.award]), time, '#ffe080');
        break;
      case 'chat':
        hud.chat(event.p.name, say(event.text), time);
        audio.play('message', { vol: 0.2 });
        break;
      case 'announce':
        this.announce(event.say);
        break;
      case 'frag':
        this.hearFrag(event, isRussian);
        break;
      case 'over':
        this.tellResult();
        break;
    }
  }

  /**
   * The voice is asked for any key, but text appears only for keys in the table. The table holds
   * English first while say wants Russian first, hence the swapped order.
   */
  announce(key: string): void {
    const { ui } = this;
    const line = lines[key as keyof typeof lines];
    ui.audio.say(key);
    if (line) ui.hud.cry(ui.stage.words.say([line[1], line[0].toUpperCase()]), ui.time);
  }

  private hearPickup(
    { p, key, dropped }: Extract<GameEvent, { t: 'pickup' }>,
    from: (p: Player, key: string, vol?: number) => unknown,
  ): void {
    const { ui } = this;
    const { hud, time, game, cfg } = ui;
    const def = itemOf(key);
    // Three items have sounds of their own, which win over the sound of their type. The others go
    // by type, so a holdable plays 'item'.
    const sound =
      key === 'compote'
        ? 'compote'
        : key === 'shard'
          ? 'shard'
          : key === 'quad'
            ? 'quad'
            : {
                weapon: 'weapon',
                ammo: 'ammo',
                armor: 'armor',
                health: 'health',
                powerup: 'powerup',
                holdable: 'item',
              }[def.type];
    from(p, sound, 0.6);
    if (p === ui.viewPlayer()) {
      hud.took(ui.stage.words.say(def.name), time);
      if (Object.hasOwn(announced, key)) ui.audio.say(announced[key as keyof typeof announced]);
    }
    // On the tower everybody hears who is up there now.
    const isRailOnTop = key === 'railgun' && cfg?.map === 'vltdm3' && !dropped;
    // The viewed player is left out because the pickup was already shown above. A dropped railgun
    // does not count, since it can lie anywhere.
    if (!isRailOnTop || !game || p === ui.viewPlayer()) return;
    hud.chat(p.name, ui.stage.words.say(['у меня рельса', 'I have the rail']), time);
    ui.audio.say('rail_top');
  }

  private hearFrag({ victim, attacker, mod }: Extract<GameEvent, { t: 'frag' }>, isRussian: boolean): void {
    const { ui } = this;
    const { hud, time, game, audio } = ui;
    if (mod === 'lava') audio.at('burning', victim.ps.origin, ui.listener);
    if (mod === 'slime') audio.at('hiss', victim.ps.origin, ui.listener);
    if (mod === 'telefrag') audio.at('splat', victim.ps.origin, ui.listener);
    // The local player died with nobody else to blame: there is no attacker, or it is the player
    // himself.
    const isOwnFault = victim === game?.local && ui.mode === 'play' && (!attacker || attacker === victim);
    if (isOwnFault && mod === 'lava') ui.audio.say('lava');
    if (isOwnFault && /falling|trigger_hurt/.test(mod)) ui.audio.say('fell');
    const text = isRussian
      ? obituaryInRussian(victim.name, attacker?.name, mod)
      : obituary(victim.name, attacker?.name, mod, victim.gender);
    hud.say(text, time, attacker === game?.local || victim === game?.local ? '#ffe0a0' : '#d8d0c8');
    // From here on there is a real attacker who is not the victim, so the local player can be on
    // one side only.
    if (!game || !attacker || attacker === victim) return;
    const { say } = ui.stage.words;
    if (ui.mode !== 'play') return;
    // Relies on the victim's death being counted before this event arrives. The sum takes in all
    // deaths, so an earlier one without an attacker also uses up the first blood.
    const isFirst = game.players.reduce((sum, { deaths }) => sum + deaths, 0) === 1;
    if (isFirst) ui.audio.say('first_blood');
    if (attacker === game.local) {
      // Revenge is spoken once: the memory is cleared, and beating the same player again is an
      // ordinary frag until he scores against the local player.
      if (victim === this.nemesis) {
        this.nemesis = undefined;
        ui.audio.say('revenge');
      }
      audio.play('frag', { vol: 0.5 });
      hud.tell(say([`ЕСТЬ! ${victim.name} на полу!`, `YES! ${victim.name} is down!`]), time, '#fff');
    }
    if (victim === game.local) {
      // Only the latest attacker is kept; being beaten by A and then by B leaves just B to take
      // revenge on.
      this.nemesis = attacker;
      hud.blame(attacker.id, time);
      hud.tell(say([`ПРОПУСТИЛИ! Забивает ${attacker.name}`, `OH NO! Scored by ${attacker.name}`]), time, '#ffb0a0');
    }
  }

  private tellResult(): void {
    const { ui } = this;
    const { game } = ui;
    const me = game?.local;
    if (!game) return;
    if (game.gametype === 'team' && !me)
      this.announce(game.teamScores.red > game.teamScores.blue ? 'red_wins' : 'blue_wins');
    else if (me) {
      const isVictory = hasWon(game, me);
      // Last place is told only with more than two players; the loser of a duel hears 'you_lose'.
      this.announce(
        isVictory ? 'you_win' : standings(game).at(-1) === me && game.players.length > 2 ? 'last_place' : 'you_lose',
      );
      ui.audio.play(isVictory ? 'victory' : 'defeat', { vol: 0.7 });
    }
    // Only bots that still go by their name in the cast may speak. With none of them the random
    // pick is undefined and the chat stays quiet.
    const bots = game.players.filter(({ ai, name, model }) => ai && name === BOTS[model].name);
    const speaker = bots[Math.floor(Math.random() * bots.length)];
    if (!speaker) return;
    // Takes the first line of the speaker's list for winning or losing, so that list must not be
    // empty.
    const [line] = BOTS[speaker.model].lines[hasWon(game, speaker) ? 'win' : 'lose'];
    ui.hud.chat(speaker.name, ui.stage.words.say(line!), ui.time);
  }
}
