import type { Game } from './rules/game.ts';

/** What one reads from where one stands. */
export class Signs {
  street = '';
  house = '';
  private wait = 0;

  /** The name of the street, or both of them; and what one knows of the house in front of which one stands. */
  read(game: Game, dt: number): void {
    this.wait -= dt;
    if (this.wait > 0) return;
    this.wait = 0.3;
    const { city, world } = game;
    const lane = city.net.nearestLane(world.px, world.py, undefined, 400);
    const road = lane && city.roads[city.net.lanes[lane.lane]!.seg];
    const street = road ? (road.once ? `${road.name} (на углу: ${road.once})` : road.name) : '';
    const house = world.player.car ? undefined : houseNear(game);
    if (house?.story && house.name !== this.house) game.msg(`${house.name}. ${house.story}`, 'story', 5);
    this.street = street;
    this.house = house?.name ?? '';
  }
}

function houseNear({ city, world }: Game) {
  const { px, py } = world;
  const ids = city.bHash.query(px - 60, py - 60, px + 60, py + 60);
  return ids
    .map((id) => city.buildings[id]!)
    .find(({ name, bb }) => name && px > bb[0] - 62 && px < bb[2] + 62 && py > bb[1] - 62 && py < bb[3] + 62);
}
