// Writes an animation of `lottie.mjs` a second time, as a picture that a browser moves by itself, without a player.
import { writeFileSync } from "node:fs";
import { source } from "./root.mjs";

const FRAMES_PER_SECOND = 30;

const shift = ([x, y]) => `transform:translate(${x}px,${y}px)`;
const grow = ([x, y]) => `transform:scale(${x / 100},${y / 100})`;
const fade = (value) => `opacity:${value / 100}`;

export function writeMovingSvg(file, { frames, grid, layers }) {
  const rules = [];
  const moved = layers.map(({ at = [grid / 2, grid / 2], ease = 0.4, draw, ...values }, index) => {
    const wrap = (inner, name, write) => {
      const steps = values[name];
      if (!Array.isArray(steps?.[0])) return inner;
      const id = `${name}${index}`;
      const step = ([frame, value]) => `${(frame / frames) * 100}%{${write(value)}}`;
      // Before its first step and after its last a value stands still.
      const all = [
        [0, steps[0][1]],
        ...steps.filter(([frame]) => frame > 0 && frame < frames),
        [frames, steps.at(-1)[1]],
      ];
      rules.push(`@keyframes ${id}{${all.map(step).join("")}}`);
      const timing = `${frames / FRAMES_PER_SECOND}s cubic-bezier(${ease},0,${1 - ease},1) both`;
      return `<g style="animation:${id} ${timing};transform-origin:${at[0]}px ${at[1]}px">${inner}</g>`;
    };
    return wrap(wrap(wrap(draw, "scale", grow), "move", shift), "fade", fade);
  });
  const picture = `<svg viewBox="0 0 ${grid} ${grid}"><style>${rules.join("")}</style>${moved.join("")}</svg>`;
  writeFileSync(
    source(`assets/animations/${file}Picture.ts`),
    `// Made by scripts/assets/animations.mjs.\nexport const duration = ${Math.round((frames / FRAMES_PER_SECOND) * 1000)};\nexport const picture = ${JSON.stringify(picture)};\n`,
  );
}
