/*
 * Draws the film one frame at a time: `stage` turns the time into poses, camera and light,
 * `Company` solves the poses into bodies, and both are drawn into the office. The functions inside
 * `create` share `office`, `company` and `slats`, which exist only once `prepare` has built them.
 * `warm` hands out that work in steps, while `render` does it in one go if nothing is ready yet.
 * Within a frame the glass must come last, because it blends over whatever has been drawn before
 * it.
 */
import { FilmFrame } from '#kits/films/frame.ts';
import { mouthOf } from '#kits/films/speech.ts';
import type { SpokenFilm } from '#kits/films/video.ts';
import { floorAt, throwShadows } from '#lib/gpu/planes.ts';
import type { DrawOptions, Lighting, Texture } from '#lib/gpu/renderer.ts';
import { Company } from './cast.ts';
import { cordAt } from './extras.ts';
import { speech, subtitles } from './lines.ts';
import { blindsTex, build, draw as drawOffice, type Office } from './office.ts';
import { DURATION, roundOf, stage, WIDE } from './walk.ts';

const light: Lighting = {
  sunDir: [-0.25, -0.72, -0.64],
  sunColor: [0.62, 0.6, 0.54],
  ambTop: [0.72, 0.74, 0.76],
  ambBottom: [0.5, 0.48, 0.46],
  fogColor: [0.82, 0.84, 0.8],
  fogNear: 12,
  fogFar: 60,
  clear: [0.82, 0.84, 0.8],
};

export const film: SpokenFilm = {
  duration: DURATION,
  lines: subtitles,
  create(r) {
    const frame = new FilmFrame(r, WIDE);
    let office: Office;
    let company: Company;
    let slats: Texture;
    let isReady = false;

    function* prepare() {
      if (isReady) return;
      office = build(r);
      yield;
      company = new Company(r);
      yield* company.prepare();
      slats = r.texture(64, (pen, w, h) => {
        blindsTex(pen, w, h);
        // `blindsTex` begins by clearing the canvas, so the dark ground can only be laid
        // afterwards, behind the slats. Painted in the normal mode it would cover them.
        pen.globalCompositeOperation = 'destination-over';
        pen.fillStyle = '#101418';
        pen.fillRect(0, 0, w, h);
      });
      // Set before the trial frames: everything is built by now, so a `render` between two of the
      // following steps does not build it all again.
      isReady = true;
      for (const t of [1, 6, 11]) {
        draw(t);
        yield;
      }
    }

    function draw(time: number): number {
      const { t, shot, camera, skerrow, beat, cast, skerrowTint, wallShadow, stripes } = stage(time);
      const his = company.solve('skerrow', skerrow);
      const { pelvis } = his.pts;
      const glow = 1 + 0.03 * beat;
      const env: Lighting = {
        ...light,
        ambTop: light.ambTop!.map((part) => part * glow),
        ...(stripes > 0 && {
          cookie: { tex: slats, dir: [-0.5, -0.3, -0.8], center: pelvis, half: 1.1, strength: stripes },
        }),
      };
      frame.clear();
      frame.begin(env, {
        near: 0.06,
        far: 60,
        fx: { vignette: 0.18, grain: 0.015, time: t },
        eye: camera.eye,
        at: camera.at,
        up: camera.up,
        fov: camera.fov,
      });
      drawOffice(r, office);
      // Runs once for each shadow and once for the visible figure, with different options each
      // time. The briefcase is drawn in here so that it casts shadows too.
      const act = (options?: DrawOptions) => {
        company.draw(
          'skerrow',
          his,
          {
            gL: skerrow.gL,
            gR: skerrow.gR,
            eyes: skerrow.eyes === 'shut' ? 'blink' : 'happy',
            talk: mouthOf(speech, 'skerrow', t).open,
          },
          options,
        );
        company.drawBriefcase(his, skerrow.caseSwing, options ?? {});
      };
      const everybody = cast.map((entry) => ({ ...entry, m: company.solve(entry.who, entry.pose) }));
      // Depth runs towards smaller z. With the eye at z = 5, those between -6 and 5 are kept, and
      // he of the cord down to -8.
      const near = everybody.filter(
        ({ who, m }) =>
          m.pts.pelvis[2] < camera.eye[2]! &&
          // One sees him as far as his cord reaches.
          m.pts.pelvis[2] > camera.eye[2]! - (who === 'cord' ? 13 : 11),
      );
      throwShadows(r, floorAt(0.004), { dir: [-0.1, -1, -0.2] }, act, 0.26);
      if (wallShadow > 0) {
        // He passes a lamp: for a moment somebody much larger walks beside him.
        const wall = { at: [0.985, 0, 0], facing: [-1, 0, 0] };
        throwShadows(r, wall, { lamp: [-1.2, 1.1, pelvis[2] + 0.5] }, act, 0.42 * wallShadow);
      }
      act({ tint: skerrowTint });
      // `cordAt` counts in the time of the round, not of the film, hence `roundOf`. The handle
      // comes from the solved body, so that the cord ends where the briefcase is drawn.
      company.drawCord(cordAt(roundOf(t), company.handleOf(his)));
      for (const { who, pose, m } of near) {
        const face = {
          gL: pose.gL ?? 'relax',
          gR: pose.gR ?? 'relax',
          eyes: pose.mood ?? 'calm',
          talk: mouthOf(speech, who, t).open,
        } as const;
        company.draw(who, m, face, { noCookie: true });
        company.drawThings(m, pose, { noCookie: true });
      }
      r.draw(office.meshes.glass, null, { blend: true, alpha: 0.16, noCookie: true });
      return shot;
    }

    return {
      warm: prepare,
      render(time) {
        // Empties the generator at once, trial frames included; its steps matter only to whoever
        // calls `warm`.
        if (!isReady) for (const _ of prepare());
        const shot = draw(time);
        return { polys: frame.polys, shot: { scene: 'office', cam: String(shot + 1) }, fade: 0 };
      },
    };
  },
};
