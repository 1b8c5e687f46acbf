// A small writer of vector animations: SVG fragments become layers, and a layer's values may move.
import { writeFileSync } from "node:fs";
import { optimize } from "svgo";
import svgpath from "svgpath";
import { source } from "./root.mjs";
import { box } from "./shapes.mjs";

const round = (value) => Math.round(value * 100) / 100;
const fixed = (k) => ({ a: 0, k });

/** `[frame, value]` pairs, eased in and out; a plain value stands still. */
export function moving(value, ease = 0.4) {
  if (!Array.isArray(value?.[0])) return fixed(value);
  return {
    a: 1,
    k: value.map(([t, s], i) => ({
      t,
      s: [s].flat(),
      ...(i < value.length - 1 && { i: { x: 1 - ease, y: 1 }, o: { x: ease, y: 0 } }),
    })),
  };
}

function colour(hex) {
  return fixed([1, 3, 5].map((i) => round(Number.parseInt(hex.slice(i, i + 2), 16) / 255)).concat(1));
}

/** Path data as the points and handles that the format wants, one entry for each closed or open line. */
function outlines(d) {
  const lines = [];
  let line;
  let start = [0, 0];
  const add = (x, y) => {
    line.v.push([round(x), round(y)]);
    line.i.push([0, 0]);
    line.o.push([0, 0]);
  };
  svgpath(d)
    .abs()
    .unshort()
    .unarc()
    .iterate(([command, ...p], _, x, y) => {
      if (command === "M") {
        line = { c: false, v: [], i: [], o: [] };
        lines.push(line);
        start = p;
        add(...p);
      } else if (command === "C") {
        line.o[line.o.length - 1] = [round(p[0] - x), round(p[1] - y)];
        add(p[4], p[5]);
        line.i[line.i.length - 1] = [round(p[2] - p[4]), round(p[3] - p[5])];
      } else if (command === "Q") {
        line.o[line.o.length - 1] = [round(((p[0] - x) * 2) / 3), round(((p[1] - y) * 2) / 3)];
        add(p[2], p[3]);
        line.i[line.i.length - 1] = [round(((p[0] - p[2]) * 2) / 3), round(((p[1] - p[3]) * 2) / 3)];
      } else if (command === "Z") {
        line.c = true;
        const last = line.v.length - 1;
        // A line that already came home would otherwise have a corner of no length.
        if (last > 0 && Math.hypot(line.v[last][0] - start[0], line.v[last][1] - start[1]) < 0.02) {
          line.i[0] = line.i[last];
          for (const list of [line.v, line.i, line.o]) list.pop();
        }
      } else {
        add(command === "V" ? x : p[0], command === "H" ? y : p.at(-1));
      }
    });
  return lines;
}

/** The shapes of an SVG fragment; only fills, strokes and opacities are understood. */
export function shapes(fragment) {
  // The converter leaves rounded rectangles as they are.
  const round = fragment.replace(/<rect([^>]*) rx="([^"]*)"/g, (_, rest, rx) => {
    const [x, y, width, height] = ["x", "y", "width", "height"].map((name) =>
      Number(rest.match(new RegExp(` ${name}="([^"]*)"`))?.[1] ?? 0),
    );
    return `<path d="${box(x, y, width, height, Number(rx))}"`;
  });
  const { data } = optimize(`<svg xmlns="http://www.w3.org/2000/svg">${round}</svg>`, {
    plugins: [{ name: "convertShapeToPath", params: { convertArcs: true } }],
  });
  const groups = [...data.matchAll(/<path\b[^>]*>/g)].map(([tag]) => {
    const value = (name) => tag.match(new RegExp(` ${name}="([^"]*)"`))?.[1];
    const opacity = fixed(Number(value("opacity") ?? 1) * 100);
    const paint =
      value("stroke") === undefined
        ? { ty: "fl", c: colour(value("fill")), o: opacity, r: 1 }
        : {
            ty: "st",
            c: colour(value("stroke")),
            o: opacity,
            w: fixed(Number(value("stroke-width"))),
            lc: value("stroke-linecap") === "round" ? 2 : 1,
            lj: 2,
          };
    return {
      ty: "gr",
      it: [...outlines(value("d")).map((line) => ({ ty: "sh", ks: fixed(line) })), paint, { ty: "tr", ...still }],
    };
  });
  return groups.reverse();
}

const still = { p: fixed([0, 0]), a: fixed([0, 0]), s: fixed([100, 100]), r: fixed(0), o: fixed(100) };

/**
 * An animation on a square of `grid` units, played at 30 frames a second. Its layers are listed from back to front;
 * each one turns and grows about `at`, and `move` shifts it from where it was drawn.
 */
export function writeAnimation(file, { frames, grid, size = 3018, layers }) {
  const unit = size / grid;
  const written = layers.map((layer, index) => {
    const {
      name,
      draw,
      at = [grid / 2, grid / 2],
      move = [0, 0],
      scale = [100, 100],
      turn = 0,
      fade = 100,
      ease,
    } = layer;
    const place = ([x, y]) => [round((at[0] + x) * unit), round((at[1] + y) * unit), 0];
    const grow = ([x, y]) => [round(x * unit), round(y * unit), 100];
    const each = (value, convert) =>
      Array.isArray(value[0]) ? value.map(([frame, v]) => [frame, convert(v)]) : convert(value);
    return {
      ddd: 0,
      ind: layers.length - index,
      ty: 4,
      nm: name,
      sr: 1,
      ks: {
        o: moving(fade, ease),
        r: moving(turn, ease),
        p: moving(each(move, place), ease),
        a: fixed([...at, 0]),
        s: moving(each(scale, grow), ease),
      },
      ao: 0,
      shapes: typeof draw === "string" ? shapes(draw) : draw,
      ip: 0,
      op: frames,
      st: 0,
      bm: 0,
    };
  });
  const animation = { v: "5.9.0", fr: 30, ip: 0, op: frames, w: size, h: size, nm: file, ddd: 0, assets: [] };
  writeFileSync(
    source(`assets/animations/${file}.json`),
    `${JSON.stringify({ ...animation, layers: written.reverse() })}\n`,
  );
}
