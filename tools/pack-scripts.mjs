// The compiler leaves hundreds of small scripts, each naming the next. Here they become a few for each page, and the host
// page names those of the page that is opened, so that they come side by side.
import { createRequire } from 'node:module';

const require = createRequire(import.meta.url);
// The bundler of the app's own build.
const { rolldown } = createRequire(require.resolve('@angular/build'))('rolldown');

/** Bytes that may come unneeded where that saves a request: what a slow line carries meanwhile. */
const requestCost = 20_000;
/** How much a page's speed counts against the others': most visits begin with these. */
const weights = { home: 20, 'book-content': 5 };

/** Address and module of each row of the route table. */
export function pagesOf(routes) {
  const rows = [...routes.matchAll(/\bpage\(\s*'([^']+)'[^]*?\bimport\('\.\.\/([^']+)'\)/g)];
  return rows.map(([, address, module]) => ({ address, source: `src/app/${module}.ts`, weight: weights[address] ?? 1 }));
}

/** The script with all that it cannot run without. */
function wholeOf(script, needsOf) {
  const found = new Set([script]);
  for (const each of found) needsOf(each).forEach((next) => found.add(next));
  return found;
}

/**
 * The part of the app's first script that comes in a file of its own. Both come side by side, so the smaller one is here
 * when a fifth of all is still on its way: just in time to ask for what follows, and a slow line never stands still.
 */
const groundShare = 0.36;

/** Scripts that need no others, as many as make that share. */
function groundOf(scripts, needsOf, sizeOf) {
  const sizeOfAll = (names) => [...names].reduce((sum, name) => sum + sizeOf(name), 0);
  const limit = groundShare * sizeOfAll(scripts);
  const wholes = [...scripts].map((script) => wholeOf(script, needsOf)).sort((a, b) => sizeOfAll(b) - sizeOfAll(a));
  return wholes.reduce((ground, whole) => {
    const both = new Set([...ground, ...whole]);
    return sizeOfAll(both) <= limit ? both : ground;
  }, new Set());
}

/** Browsers then compile a script beside the page while it comes, and not function by function while the reader waits. */
const compileHint = '//# allFunctionsCalledOnLoad\n';

/**
 * Puts scripts together that the same pages need, then the two groups whose union saves most, again and again. No group
 * may come to need one that needs it, since scripts run in the order of their needs. Groups that others need come first.
 *
 * `scripts`: [{ name, size, needs: names, users: for each page whether it needs the script }]
 */
export function groupScripts(scripts, weightOfPages) {
  const alike = new Map();
  const union = (one, other) => ({
    size: one.size + other.size,
    users: one.users.map((uses, page) => uses || other.users[page]),
    scripts: [...one.scripts, ...other.scripts],
  });
  for (const script of scripts) {
    const key = script.users.map(Number).join('');
    const alone = { size: script.size, users: script.users, scripts: [script] };
    alike.set(key, alike.has(key) ? union(alike.get(key), alone) : alone);
  }
  const groups = new Set(alike.values());

  const needsAmong = () => {
    const holder = new Map([...groups].flatMap((group) => group.scripts.map(({ name }) => [name, group])));
    return new Map(
      [...groups].map((group) => {
        const needed = group.scripts.flatMap(({ needs }) => needs.map((name) => holder.get(name)));
        return [group, new Set(needed.filter((other) => other && other !== group))];
      }),
    );
  };
  const needsByAThird = (one, other, needs) =>
    [...needs.get(one)].some((third) => third !== other && wholeOf(third, (group) => needs.get(group)).has(other));

  for (;;) {
    const needs = needsAmong();
    const wholes = new Map([...groups].map((group) => [group, [...wholeOf(group, (other) => needs.get(other))]]));
    /** What each page would load besides if it got the group: a script does not run without what it needs. */
    const costs = new Map(
      [...wholes].map(([group, whole]) => [
        group,
        weightOfPages.map((_, page) => whole.reduce((sum, { users, size }) => sum + (users[page] ? 0 : size), 0)),
      ]),
    );
    const saved = (one, other) =>
      weightOfPages.reduce((sum, weight, page) => {
        if (one.users[page] && other.users[page]) return sum + weight * requestCost;
        return sum - weight * (one.users[page] ? costs.get(other)[page] : other.users[page] ? costs.get(one)[page] : 0);
      }, 0);
    const best = [...groups]
      .flatMap((one, place, all) => all.slice(place + 1).map((other) => ({ one, other, saves: saved(one, other) })))
      .filter(({ saves }) => saves > 0)
      .sort((a, b) => b.saves - a.saves)
      .find(({ one, other }) => !needsByAThird(one, other, needs) && !needsByAThird(other, one, needs));
    if (!best) {
      const depth = (group) => Math.max(0, ...[...needs.get(group)].map((other) => depth(other) + 1));
      return [...groups].sort((a, b) => depth(a) - depth(b)).map((group) => group.scripts.map(({ name }) => name));
    }
    const { one, other } = best;
    const both = union(one, other);
    groups.delete(one);
    groups.delete(other);
    groups.add(both);
    for (const needed of [...wholes.get(one), ...wholes.get(other)]) {
      needed.users = needed.users.map((uses, page) => uses || both.users[page]);
    }
  }
}

/**
 * @param outputs What the compiler says of its files: their needs, sizes and sources.
 * @param read The text of one of them.
 * @param routes The text of the route table.
 * @returns The packed scripts by name, the names of those that start the app, the one that does so last, and the further
 * ones of each page.
 */
export async function packScripts({ outputs, read, routes }) {
  const needsOf = (file) =>
    outputs[file].imports.filter(({ kind, path }) => kind === 'import-statement' && path in outputs).map(({ path }) => path);
  const scripts = Object.keys(outputs).filter((file) => file.endsWith('.js'));
  const scriptOf = (source) => {
    const found = scripts.find((file) => outputs[file].entryPoint === source);
    if (!found) throw new Error(`${source} is no page of the built app`);
    return found;
  };
  const main = scriptOf('src/main.ts');
  const atStart = wholeOf(main, needsOf);
  const pages = pagesOf(routes).map((page) => ({ ...page, needs: wholeOf(scriptOf(page.source), needsOf) }));
  const shared = scripts
    .filter((file) => !atStart.has(file) && !outputs[file].entryPoint && pages.some(({ needs }) => needs.has(file)))
    .map((name) => ({ name, size: outputs[name].bytes, needs: needsOf(name), users: pages.map(({ needs }) => needs.has(name)) }));
  const groups = groupScripts(
    shared,
    pages.map(({ weight }) => weight),
  );

  const ground = [...groundOf(atStart, needsOf, (file) => outputs[file].bytes)];

  const bundle = await rolldown({
    input: main,
    plugins: [
      {
        name: 'compiled-scripts',
        resolveId: (id) => (id.replace('./', '') in outputs ? id.replace('./', '') : { id, external: true }),
        load: read,
      },
    ],
  });
  const { output } = await bundle.generate({
    // The compiler has shortened the names and the code already.
    minify: { mangle: false, compress: false },
    entryFileNames: 'entry-[hash].js',
    chunkFileNames: ({ name }) => `${/^(ground|main)$/.test(name) ? name : 'part'}-[hash].js`,
    codeSplitting: {
      // What comes first takes with it whatever it needs and nobody has taken yet.
      groups: [ground, [...atStart], ...groups].map((files, place, all) => ({
        name: ['ground', 'main'][place] ?? `part${place}`,
        priority: all.length - place,
        test: (id) => files.includes(id),
      })),
    },
  });
  await bundle.close();

  const packed = new Map(output.map((file) => [file.fileName, file]));
  const holderOf = (file) => output.find(({ moduleIds }) => moduleIds.includes(file)).fileName;
  const needsOfPacked = (name) => packed.get(name).imports.filter((other) => packed.has(other));
  const first = [...wholeOf(holderOf(main), needsOfPacked)].reverse();
  const partsOf = ({ source }) => [...wholeOf(holderOf(scriptOf(source)), needsOfPacked)].filter((name) => !first.includes(name));
  return {
    // The bundler's own first file only names the one that has everything.
    scripts: new Map(output.filter(({ isEntry }) => !isEntry).map(({ fileName, code }) => [fileName, compileHint + code])),
    first,
    pages: Object.fromEntries(pages.map((page) => [page.address, partsOf(page)])),
  };
}
