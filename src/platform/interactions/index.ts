type Task = () => void;

let waiting: Task[] = [];

function runAll() {
  const tasks = waiting;
  waiting = [];
  for (const task of tasks) {
    try {
      task();
    } catch (error) {
      // Reported like any uncaught error; the tasks behind it still run.
      setTimeout(() => {
        throw error;
      });
    }
  }
}

/** One painted frame, so that a press shows before the work starts. A page in the background paints none. */
function afterNextFrame(run: Task) {
  if (!globalThis.requestAnimationFrame) return setTimeout(run);
  let started = false;
  const start = () => {
    if (!started) run();
    started = true;
  };
  requestAnimationFrame(() => setTimeout(start));
  setTimeout(start, 100);
}

/**
 * Runs the task once the current touch has been handled and drawn, in the order of the calls. It does not wait for
 * animations: one that never ends would hold everything up.
 */
export function afterInteractions(task: Task) {
  waiting.push(task);
  if (waiting.length === 1) afterNextFrame(runAll);
}
