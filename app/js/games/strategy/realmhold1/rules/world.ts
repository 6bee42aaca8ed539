import { Seen } from '#kits/games/seen.ts';
import type { Dice } from '#lib/dice.ts';
import { ARTIFACTS } from '../tables/artifacts.ts';
import {
  ARTIFACT_SLOTS,
  BOAT_COST,
  DIFFICULTIES,
  HARBOUR,
  HERO_COST,
  HOMELESS_DAYS,
  MOST_HEROES,
  RES_ORDER,
  RESOURCES,
  SPELLBOOK_COST,
} from '../tables/constants.ts';
import { FACTION_ORDER, FACTIONS } from '../tables/factions.ts';
import { HERO_PROFILE_LIST } from '../tables/heroes.ts';
import { UNIT_LIST, UNITS } from '../tables/units.ts';
import { type Battle, restartBattle } from './battles.ts';
import type { Combat } from './combat.ts';
import { dig, interact, type Visit } from './places.ts';
import {
  addArtifact,
  addStackToArmy,
  affordable,
  canPay,
  clamp,
  createHero,
  emptyResources,
  heroPower,
  inBounds,
  isEmpty,
  listTownBuildings,
  moveStacks,
  pay,
  rankForScore,
  recalcHeroStats,
  takeArtifact,
  townDailyIncome,
  townMageGuildLevel,
  townWeeklyGrowth,
  visitTownMageGuild,
} from './rules.ts';
import { packWorld, unpackWorld } from './saved.ts';
import { type StepResult, stepOnto } from './steps.ts';
import type {
  Aim,
  Building,
  Difficulty,
  GameMap,
  Hero,
  HeroProfile,
  MapObject,
  Mine,
  Player,
  PlayerId,
  Resources,
  Town,
} from './types.ts';

/** A refused deed says why. */
export type Answer<Given = object> =
  ({ ok: true; reason?: undefined } & Given) | ({ ok: false; reason: string } & Partial<Given>);
const refuse = (reason: string) => ({ ok: false as const, reason });

/** What the player has reached over all maps; it travels with the saved game. */
export interface Chronicle {
  /** Maps of the campaign that may be played. */
  opened: number;
  /** The best score on each map. */
  scores: Record<string, number>;
  /** The hero who goes on to the next map. */
  veteran?: Hero | undefined;
}

/** What happened to a human player's people while somebody else had the turn. */
export interface Report {
  title: string;
  lines: string[];
}

/** A neighbour's hero, seen on his way. */
export interface Sighting {
  heroId: string;
  owner: PlayerId;
  inBoat: boolean;
  x: number;
  y: number;
}

export interface WorldState {
  players: Player[];
  heroes: Hero[];
  towns: Town[];
  mines: Mine[];
  map: GameMap;
  difficulty: string;
  aim: Aim;
  /** The number of the campaign's map, or none. */
  chapter?: number | undefined;
  chronicle: Chronicle;
  currentPlayerIdx: number;
  day: number;
  week: number;
  month: number;
  totalDays: number;
  weekOfUnit: string | null;
  gameOver: boolean;
  winner: PlayerId | null;
  winReason: string;
  selectedHeroId: string | null;
  selectedTownId: string | null;
  log: string[];
  reports: Report[];
  battle: Battle | null;
  interactiveCombat: boolean;
  interactivePrompts: boolean;
}

const mostLines = 60;

/** The whole state of one game, and what can be done in it. */
export class World implements WorldState {
  players!: Player[];
  heroes!: Hero[];
  towns!: Town[];
  mines!: Mine[];
  map!: GameMap;
  difficulty = 'normal';
  aim: Aim = { kind: 'all', text: 'Останьтесь единственным лордом на карте.' };
  chapter?: number | undefined;
  chronicle: Chronicle = { opened: 1, scores: {} };
  currentPlayerIdx = 0;
  day = 1;
  week = 1;
  month = 1;
  totalDays = 1;
  weekOfUnit: string | null = null;
  gameOver = false;
  winner: PlayerId | null = null;
  winReason = '';
  selectedHeroId: string | null = null;
  selectedTownId: string | null = null;
  log: string[] = [];
  reports: Report[] = [];
  battle: Battle | null = null;
  interactiveCombat = false;
  interactivePrompts = false;
  usedHeroIds = new Set<string>();
  rng: Dice;
  activeCombat: Combat | null = null;
  /** What the human has seen of the others since he last looked. */
  sightings: Sighting[] = [];

  constructor(
    state: Pick<WorldState, 'players' | 'map'> & Partial<WorldState>,
    rng: Dice,
    used: Iterable<string> = [],
  ) {
    this.rng = rng;
    this.heroes = [];
    this.towns = [];
    this.mines = [];
    Object.assign(this, state);
    this.usedHeroIds = new Set(used);
  }

  get currentPlayer(): PlayerId {
    return this.players[this.currentPlayerIdx]!.id;
  }

  get preset(): Difficulty {
    return DIFFICULTIES[this.difficulty] ?? DIFFICULTIES.normal!;
  }

  /** Weeks since the beginning, which never start again. */
  get weekNumber(): number {
    return Math.floor((this.totalDays - 1) / 7);
  }

  // ── Who and where ──

  getPlayer(id: PlayerId | null | undefined): Player | undefined {
    return this.players.find((player) => player.id === id);
  }
  getPlayerHeroes = (id: PlayerId): Hero[] => this.heroes.filter(({ owner }) => owner === id);
  getPlayerTowns = (id: PlayerId): Town[] => this.towns.filter(({ owner }) => owner === id);
  getPlayerMines = (id: PlayerId): Mine[] => this.mines.filter(({ owner }) => owner === id);
  getHero = (id: string | null | undefined): Hero | undefined => this.heroes.find((hero) => hero.id === id);
  getTown = (id: string | null | undefined): Town | undefined => this.towns.find((town) => town.id === id);
  getHeroAt = (x: number, y: number): Hero | undefined => this.heroes.find((hero) => hero.x === x && hero.y === y);
  getTownAt = (x: number, y: number): Town | undefined => this.towns.find((town) => town.x === x && town.y === y);
  getObjectAt = (x: number, y: number): MapObject | undefined =>
    this.map.objects.find((object) => !object.removed && object.x === x && object.y === y);
  countPlayerLighthouses = (id: PlayerId): number =>
    this.map.objects.filter(({ type, owner, removed }) => type === 'lighthouse' && owner === id && !removed).length;

  note(text: string): void {
    this.log.push(text);
    if (this.log.length > mostLines) this.log.splice(0, this.log.length - mostLines);
  }

  /** Tells a human player what happened out of his sight. */
  report(owner: PlayerId | null, title: string, lines: string[]): void {
    if (this.interactivePrompts && this.getPlayer(owner)?.isHuman) this.reports.push({ title, lines });
  }

  // ── Heroes ──

  pickAvailableHeroProfile(faction: string): HeroProfile {
    const free = HERO_PROFILE_LIST.filter(({ id }) => !this.usedHeroIds.has(id));
    const own = free.filter((profile) => profile.faction === faction);
    return this.rng.pick(own.length > 0 ? own : free.length > 0 ? free : HERO_PROFILE_LIST);
  }

  /** When all profiles are in play, one is drawn again: that hero gets an id of its own, or orders would go astray. */
  private enlist(faction: string, owner: PlayerId): Hero {
    const profile = this.pickAvailableHeroProfile(faction);
    this.usedHeroIds.add(profile.id);
    const hero = createHero(profile.id, owner, this.rng);
    const taken = new Set(
      [...this.heroes, ...this.players.flatMap(({ tavernHeroes }) => tavernHeroes)].map(({ id }) => id),
    );
    for (let number = 2; taken.has(hero.id); number++) hero.id = `${profile.id}_${number}`;
    return hero;
  }

  private settle(hero: Hero, x: number, y: number): void {
    Object.assign(hero, { x, y });
    this.recalcHeroMaxMove(hero);
    hero.move = hero.maxMove;
    this.heroes.push(hero);
    this.revealFog(hero.owner, x, y, this.sightOf(hero));
  }

  sightOf(hero: Hero): number {
    const seen = hero.artifacts.reduce((sum, id) => sum + (ARTIFACTS[id]?.gives.scout ?? 0), 0);
    return 5 + (FACTIONS[hero.faction]?.scoutBonus ?? 0) + seen;
  }

  spawnNextHeroForPlayer(playerId: PlayerId, faction: string, x: number, y: number): Hero | null {
    if (!this.getPlayer(playerId)) return null;
    const hero = this.enlist(faction, playerId);
    this.settle(hero, x, y);
    return hero;
  }

  refreshTavernForPlayer(player: Player): void {
    const others = FACTION_ORDER.filter((faction) => faction !== player.faction);
    const own = this.enlist(player.faction, player.id);
    player.tavernHeroes = [own];
    player.tavernHeroes.push(this.enlist(others.length > 0 ? this.rng.pick(others) : player.faction, player.id));
  }

  hireHero(playerId: PlayerId, index: number, townId: string): Answer<{ hero: Hero }> {
    const [player, town] = [this.getPlayer(playerId), this.getTown(townId)];
    const hero = player?.tavernHeroes[index];
    if (!player || !hero || town?.owner !== playerId) return refuse('missing_target');
    if (!town.buildings.tavern) return refuse('no_tavern');
    if (this.getHeroAt(town.x, town.y)) return refuse('gate_taken');
    if (this.getPlayerHeroes(playerId).length >= MOST_HEROES) return refuse('too_many_heroes');
    if (player.resources.gold < HERO_COST) return refuse('cannot_afford');
    player.resources.gold -= HERO_COST;
    player.tavernHeroes.splice(index, 1);
    this.settle(hero, town.x, town.y);
    return { ok: true, hero };
  }

  recalcHeroMaxMove(hero: Hero): void {
    recalcHeroStats(hero);
    if (!hero.inBoat) return;
    const bonus = (FACTIONS[hero.faction] ?? FACTIONS.knight!).seaBonus || 1;
    hero.maxMove = Math.round(1500 * bonus) + hero.moveSeaBonus + 500 * this.countPlayerLighthouses(hero.owner);
  }

  removeHero(hero: Hero, hasRetreated = false): void {
    const at = this.heroes.indexOf(hero);
    if (at >= 0) this.heroes.splice(at, 1);
    for (const boat of this.map.boats)
      if (boat.heroId === hero.id) Object.assign(boat, { occupied: false, heroId: null });
    const player = this.getPlayer(hero.owner);
    if (!hasRetreated) this.usedHeroIds.delete(hero.profileId);
    else if (player && player.tavernHeroes.length < 2) {
      const fresh = createHero(hero.profileId, hero.owner, this.rng);
      fresh.id = hero.id;
      player.tavernHeroes.push(fresh);
    }
    if (this.selectedHeroId === hero.id) this.selectedHeroId = this.getPlayerHeroes(hero.owner)[0]?.id ?? null;
  }

  // ── Sight ──

  revealFog(playerId: PlayerId, x: number, y: number, radius: number): void {
    const cells = this.getPlayer(playerId)?.fog;
    const { w, h } = this.map;
    if (cells) new Seen(w, h, { circle: 'disc', cells }).reveal(x, y, Math.max(1, Math.trunc(radius)));
  }

  /** Notes a step that a human player could watch. */
  watch({ id, owner, inBoat, x, y }: Hero): void {
    if (!this.interactivePrompts || this.getPlayer(owner)?.isHuman) return;
    const watcher = this.players.find(({ isHuman }) => isHuman);
    if (watcher?.fog?.[y * this.map.w + x]) this.sightings.push({ heroId: id, owner, inBoat, x, y });
  }

  // ── Money ──

  playerDailyIncome(playerId: PlayerId): Resources {
    const income = emptyResources();
    for (const town of this.getPlayerTowns(playerId)) income.gold += townDailyIncome(town);
    for (const { res } of this.getPlayerMines(playerId)) income[res] += RESOURCES[res].daily;
    for (const { dailyGold } of this.getPlayerHeroes(playerId)) income.gold += dailyGold || 0;
    if (!this.getPlayer(playerId)?.isHuman) income.gold += this.preset.aiDailyBonusGold;
    return income;
  }

  // ── Towns ──

  buildingsOf(town: Town): Building[] {
    return listTownBuildings(town.faction, town.coastal);
  }

  build(townId: string, buildingId: string): Answer {
    const town = this.getTown(townId);
    const purse = this.getPlayer(town?.owner)?.resources;
    const building = town && this.buildingsOf(town).find(({ id }) => id === buildingId);
    if (!town || !purse || !building) return refuse('missing_target');
    if (town.buildings[buildingId]) return refuse('already_built');
    if (town.hasBuilt) return refuse('one_a_day');
    if (building.needs?.some((id) => !town.buildings[id])) return refuse('needs_other');
    if (!canPay(purse, building.cost)) return refuse('cannot_afford');
    pay(purse, building.cost);
    town.buildings[buildingId] = true;
    town.hasBuilt = true;
    // Whoever moves in brings the first week's company along.
    if (building.tier) town.available[building.tier] = townWeeklyGrowth(town, building.tier);
    if (buildingId === 'bench') this.revealFog(town.owner!, town.x, town.y, 14);
    if (buildingId.startsWith('mage_guild')) {
      const guest = this.getHeroAt(town.x, town.y);
      if (guest) visitTownMageGuild(guest, town);
    }
    return { ok: true };
  }

  /** New creatures go to the hero at the gate when he has room for them, else into the garrison. */
  recruit(townId: string, tier: number, count: number): Answer<{ count: number }> {
    const town = this.getTown(townId);
    const purse = this.getPlayer(town?.owner)?.resources;
    const unit = UNITS[FACTIONS[town?.faction ?? '']?.dwellings[`dwell_${tier}`]?.unit ?? ''];
    if (!town || !purse || !unit) return refuse('missing_target');
    const many = affordable(purse, unit.cost, Math.min(count, town.available[tier] ?? 0));
    if (many <= 0) return refuse((town.available[tier] ?? 0) > 0 ? 'cannot_afford' : 'nobody_there');
    const guest = this.getHeroAt(town.x, town.y);
    const isOwn = guest?.owner === town.owner;
    if (!(isOwn && addStackToArmy(guest.army, unit.id, many)) && !addStackToArmy(town.garrison, unit.id, many))
      return refuse('no_room');
    if (isOwn) this.recalcHeroMaxMove(guest);
    pay(purse, unit.cost, many);
    town.available[tier]! -= many;
    return { ok: true, count: many };
  }

  buyBoat(townId: string): Answer {
    const town = this.getTown(townId);
    const purse = this.getPlayer(town?.owner)?.resources;
    if (!town || !purse || !town.buildings.shipyard) return refuse('no_shipyard');
    if (!canPay(purse, BOAT_COST)) return refuse('cannot_afford');
    const berth = this.freeWaterNear(town.x, town.y, HARBOUR);
    if (!berth) return refuse('no_berth');
    pay(purse, BOAT_COST);
    this.map.boats.push({
      id: `boat_${this.map.boats.length + 1}_${this.totalDays}`,
      ...berth,
      heroId: null,
      occupied: false,
    });
    return { ok: true };
  }

  freeWaterNear(x: number, y: number, radius: number): { x: number; y: number } | undefined {
    const { map } = this;
    for (let far = 1; far <= radius; far++) {
      for (let dy = -far; dy <= far; dy++) {
        for (let dx = -far; dx <= far; dx++) {
          const [toX, toY] = [x + dx, y + dy];
          if (Math.max(Math.abs(dx), Math.abs(dy)) !== far || !inBounds(map, toX, toY)) continue;
          const at = toY * map.w + toX;
          if (map.tiles[at] !== 'water' || map.blocked[at]) continue;
          if (!map.boats.some((boat) => boat.x === toX && boat.y === toY) && !this.getObjectAt(toX, toY))
            return { x: toX, y: toY };
        }
      }
    }
    return undefined;
  }

  transferAllGarrisonToHero(townId: string): Answer<{ moved: number }> {
    const town = this.getTown(townId);
    if (!town) return refuse('no_town');
    const hero = this.getHeroAt(town.x, town.y);
    if (!hero || hero.owner !== town.owner) return refuse('no_visiting_hero');
    const moved = moveStacks(town.garrison, hero.army);
    this.recalcHeroMaxMove(hero);
    return moved > 0 ? { ok: true, moved } : { ok: false, reason: 'no_room', moved };
  }

  buySpellbookInTown(townId: string, heroId?: string): Answer {
    const town = this.getTown(townId);
    const hero = heroId ? this.getHero(heroId) : town && this.getHeroAt(town.x, town.y);
    const purse = this.getPlayer(hero?.owner)?.resources;
    if (!town || !hero || !purse) return refuse('missing_target');
    if (townMageGuildLevel(town) < 1) return refuse('no_mage_guild');
    if (hero.hasSpellbook) return refuse('already_has_book');
    if (purse.gold < SPELLBOOK_COST) return refuse('cannot_afford');
    purse.gold -= SPELLBOOK_COST;
    hero.hasSpellbook = true;
    visitTownMageGuild(hero, town);
    return { ok: true };
  }

  // ── Armies and things ──

  splitArmyStack(
    from: Hero | Town | null,
    slotA: number,
    to: Hero | Town | null,
    slotB: number,
    count: number,
  ): Answer {
    const armyOf = (holder: Hero | Town | null) => holder && ('army' in holder ? holder.army : holder.garrison);
    const [source, target] = [armyOf(from), armyOf(to)];
    if (!source || !target) return refuse('invalid_holder');
    const stack = source[slotA];
    if (!stack || stack.count <= 1 || !(slotB in target)) return refuse('cannot_split');
    const other = target[slotB];
    const isTaken = other && other.count > 0;
    if (other === stack || (isTaken && other.unit !== stack.unit)) return refuse('slot_occupied');
    const moved = clamp(Math.trunc(count) || 0, 1, stack.count - 1);
    stack.count -= moved;
    if (isTaken) other.count += moved;
    else target[slotB] = { unit: stack.unit, count: moved };
    for (const holder of [from, to]) if (holder && 'army' in holder) this.recalcHeroMaxMove(holder);
    return { ok: true };
  }

  transferArtifactBetweenHeroes(from: Hero | null, to: Hero | null, index: number): Answer<{ artifactId: string }> {
    if (!from || !to) return refuse('invalid_hero');
    const artifactId = from.artifacts[index];
    if (!artifactId) return refuse('no_artifact');
    if (ARTIFACTS[artifactId]?.cursed) return refuse('cursed_artifact');
    if (to.artifacts.length >= ARTIFACT_SLOTS) return refuse('bag_full');
    takeArtifact(from, index);
    addArtifact(to, artifactId);
    this.recalcHeroMaxMove(from);
    this.recalcHeroMaxMove(to);
    return { ok: true, artifactId };
  }

  // ── The way ──

  stepHeroTo(hero: Hero, x: number, y: number, isLast = true, choice?: unknown): StepResult {
    return stepOnto(this, hero, x, y, isLast, choice);
  }

  moveHeroAlongPath(hero: Hero, steps: readonly { x: number; y: number }[], choice?: unknown) {
    const events: StepResult[] = [];
    for (const [index, { x, y }] of steps.entries()) {
      if (hero.move <= 0) break;
      const result = this.stepHeroTo(hero, x, y, index === steps.length - 1, choice);
      if (!result.ok) break;
      events.push(result);
      if (result.stop || this.activeCombat || this.gameOver) break;
    }
    return { ok: events.length > 0, stepsTaken: events.length, events, lastEvent: events.at(-1) ?? null };
  }

  interactWithObject(hero: Hero, object: MapObject, choice?: unknown): Visit {
    return interact(this, hero, object, choice);
  }

  digAtCurrentTile(hero: Hero) {
    return dig(this, hero);
  }

  // ── Days ──

  endTurn() {
    if (this.gameOver) return { gameOver: true as const, winner: this.winner };
    for (let moves = 0; moves <= this.players.length; moves++) {
      this.currentPlayerIdx = (this.currentPlayerIdx + 1) % this.players.length;
      if (this.currentPlayerIdx === 0) this.advanceDay();
      if (this.gameOver) return { gameOver: true as const, winner: this.winner };
      if (!this.players[this.currentPlayerIdx]!.eliminated) break;
    }
    const { currentPlayer, day, week, month, totalDays, weekOfUnit } = this;
    this.selectedHeroId = this.getPlayerHeroes(currentPlayer)[0]?.id ?? null;
    this.selectedTownId = this.getPlayerTowns(currentPlayer)[0]?.id ?? null;
    return { currentPlayer, day, week, month, totalDays, weekOfUnit };
  }

  advanceDay(): void {
    this.totalDays++;
    this.day++;
    if (this.day > 7) {
      this.day = 1;
      this.week++;
      if (this.week > 4) {
        this.week = 1;
        this.month++;
      }
      this.beginWeek();
    }
    for (const player of this.players) {
      if (player.eliminated) continue;
      const income = this.playerDailyIncome(player.id);
      for (const key of RES_ORDER) player.resources[key] = Math.max(0, player.resources[key] + income[key]);
      player.homeless = this.getPlayerTowns(player.id).length > 0 ? 0 : player.homeless + 1;
    }
    for (const town of this.towns) town.hasBuilt = false;
    for (const hero of this.heroes) this.wake(hero);
    this.checkWinLoss();
  }

  private wake(hero: Hero): void {
    this.recalcHeroMaxMove(hero);
    const home = this.getTownAt(hero.x, hero.y);
    hero.move = hero.maxMove + (home?.owner === hero.owner && home.buildings.track ? 500 : 0);
    if (home?.owner === hero.owner) visitTownMageGuild(hero, home);
  }

  private beginWeek(): void {
    const common = UNIT_LIST.filter(({ tier }) => tier <= 4);
    this.weekOfUnit = this.rng.pick(common).id;
    for (const town of this.towns) this.growTown(town);
    for (const player of this.players) if (!player.eliminated) this.refreshTavernForPlayer(player);
    // Those who stand about get company, but slower than anybody who builds.
    for (const object of this.map.objects)
      if (object.type === 'monster' && !object.removed) object.count = Math.ceil(object.count! * 1.08);
  }

  private growTown(town: Town): void {
    for (let tier = 1; tier <= 6; tier++) {
      const growth = townWeeklyGrowth(town, tier);
      if (growth === 0) continue;
      const spawned = town.buildings.pond && tier <= 3 ? Math.round(growth * 1.5) : growth;
      const isFavoured = FACTIONS[town.faction]!.dwellings[`dwell_${tier}`]!.unit === this.weekOfUnit;
      town.available[tier] = (town.available[tier] ?? 0) + spawned + (isFavoured ? 5 : 0);
    }
    if (town.owner || isEmpty(town.garrison)) return;
    for (const slot of town.garrison) if (slot) slot.count = Math.ceil(slot.count * 1.08);
  }

  // ── The end ──

  eliminatePlayer(playerId: PlayerId, _reason = ''): void {
    const player = this.getPlayer(playerId);
    if (!player || player.eliminated) return;
    player.eliminated = true;
    for (const hero of this.getPlayerHeroes(playerId)) this.removeHero(hero);
    for (const mine of this.getPlayerMines(playerId)) mine.owner = null;
    this.note(`Игрок ${player.name} (${player.rulerName}) выбыл из борьбы.`);
    this.checkWinLoss();
  }

  checkWinLoss(): boolean {
    if (this.gameOver) return true;
    for (const player of this.players) {
      if (player.eliminated) continue;
      const [towns, heroes] = [this.getPlayerTowns(player.id).length, this.getPlayerHeroes(player.id).length];
      if (towns === 0 && (heroes === 0 || player.homeless >= HOMELESS_DAYS))
        this.eliminatePlayer(player.id, 'lost_all');
      if (this.gameOver) return true; // Ended while that one was taken off the map.
    }
    const left = this.players.filter(({ eliminated }) => !eliminated);
    if (left.length <= 1) return this.finish(left[0]?.id ?? null, 'last_lord');
    const { kind, townId } = this.aim;
    const prize = kind === 'town' ? this.getTown(townId)?.owner : null;
    if (prize && !this.getPlayer(prize)?.eliminated) return this.finish(prize, 'town_taken');
    // Bots among themselves play on when the one in the human's place falls.
    const isWatched = this.interactivePrompts && this.players.some(({ isHuman }) => isHuman);
    if (isWatched && !left.some(({ isHuman }) => isHuman)) return this.finish(this.strongest(left), 'human_lost');
    return false;
  }

  private strongest(players: readonly Player[]): PlayerId | null {
    const worth = ({ id }: Player) =>
      10_000 * this.getPlayerTowns(id).length +
      this.getPlayerHeroes(id).reduce((sum, hero) => sum + heroPower(hero), 0);
    return players.toSorted((one, other) => worth(other) - worth(one))[0]?.id ?? null;
  }

  finish(winner: PlayerId | null, reason: string): true {
    this.gameOver = true;
    this.winner = winner;
    this.winReason = reason;
    return true;
  }

  calculateRating() {
    const { map, totalDays: days, difficulty, preset } = this;
    const par = map.parDays ?? 30;
    const speed = Math.max(200, 1500 - 20 * Math.max(0, days - par));
    const towns = 100 * this.getPlayerTowns('blue').length;
    const ultimate = map.ultimateArtifact?.dug ? 300 : 0;
    const score = Math.round((speed + towns + ultimate) * preset.ratingMult);
    const { unit: rankUnit, name: rankName } = rankForScore(score);
    return { days, difficulty, difficultyName: preset.name, score, rankUnit, rankName };
  }

  // ── What thieves know ──

  getThievesGuildReport() {
    return this.players.map(({ id, name, rulerName, resources }) => {
      const towns = this.getPlayerTowns(id);
      const heroes = this.getPlayerHeroes(id).toSorted((one, other) => heroPower(other) - heroPower(one));
      const castles = towns.filter(({ buildings }) => buildings.castle).length;
      return {
        playerName: name,
        rulerName,
        castles,
        villages: towns.length - castles,
        gold: resources.gold,
        bestHeroName: heroes[0]?.name ?? 'нет',
      };
    });
  }

  // ── The saved text ──

  serialize(): string {
    return JSON.stringify(packWorld(this));
  }

  static deserialize(text: string): World {
    const world = unpackWorld(JSON.parse(text));
    restartBattle(world);
    return world;
  }
}
