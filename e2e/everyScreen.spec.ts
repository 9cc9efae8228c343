import type { Page, Route } from '@playwright/test';
import axe from 'axe-core';
import { type App, expect, test } from './fixtures';
import { goHome, nothing, visits, widgetParams } from './screenParameters';

/** Rewrites a reply as another server might send it: null for empty values, and numbers as texts. */
function reword(value: unknown, name = ''): unknown {
  // Ids stay as they are: by their type, number or text, the app recognises what a thing is.
  if (typeof value === 'number') return /ids?$/i.test(name) ? value : String(value);
  if (value === null || typeof value !== 'object') return value === '' ? null : value;
  const entries = Object.entries(value);
  if (entries.length === 0) return null;
  if (Array.isArray(value)) return value.map((item) => reword(item, name));
  return Object.fromEntries(entries.map(([key, item]) => [key, reword(item, key)]));
}

async function answerInOtherWords(route: Route) {
  const response = await route.fetch();
  const text = await response.text();
  const isRecord = response.ok() && /json/.test(response.headers()['content-type'] ?? '') && text !== '';
  await route.fulfill({ response, body: isRecord ? JSON.stringify(reword(JSON.parse(text))) : text });
}

/** How the servers answer while the screens are opened. Undefined: as usual. */
const servers: Record<string, ((route: Route) => unknown) | undefined> = {
  'that answer': undefined,
  'that fail': (route) =>
    route.fulfill({ status: 500, json: { errorCode: 'TEST', message: 'Told to fail.' } }),
  'that stay silent': () => undefined,
  'that answer nonsense': (route) => route.fulfill({ json: { nonsense: 1 } }),
  'that answer nothing': (route) => route.fulfill({ body: '' }),
  // A page that was left no longer takes its replies, which isn't a fault.
  'that write null for nothing and numbers as texts': (route) =>
    answerInOtherWords(route).catch(() => undefined),
};
/**
 * Requests to the platform's own servers. The channels of live classes belong to another company's service.
 */
const REQUESTS = /\/(auth|live|main|svc(?!\/channels))\//;

/** Long enough for a screen to load and ask, on a busy machine. */
const PATIENCE = 20_000;

/** What a phone needs for itself at the top and the bottom of its screen, in points. */
const INSETS = { top: 47, bottom: 48 };

/** Missing values that were put into texts. */
const UNREADABLE = /\b(undefined|null|NaN|Invalid date)\b|\[object/;

/** Text of the view that replaces what failed to load */
const FAILED = /^(Something went wrong|Sorry, this couldn’t be loaded)/;

/** What somebody sees, without what other things cover. Runs in the page. */
function look() {
  const isSeen = (element: Element | null) => {
    if (!element?.checkVisibility({ opacityProperty: true, visibilityProperty: true })) return false;
    const { left, right, top, bottom } = element.getBoundingClientRect();
    const x = (Math.max(left, 0) + Math.min(right, innerWidth)) / 2;
    const y = (Math.max(top, 0) + Math.min(bottom, innerHeight)) / 2;
    const hit = document.elementFromPoint(x, y);
    return right > left && bottom > top && Boolean(hit && (element.contains(hit) || hit.contains(element)));
  };
  // The home loads a row only once a fifth of it is in view: what peeks out at the bottom may wait.
  const isFifthInView = (element: Element) => {
    const { left, top, width, height } = element.getBoundingClientRect();
    const y = top + height / 5;
    const hit = document.elementFromPoint(left + width / 2, y);
    return y < 0 || Boolean(hit && (element.contains(hit) || hit.contains(element)));
  };
  const seen = (selector: string) => [...document.querySelectorAll(selector)].filter(isSeen);
  const words = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
  const texts: string[] = [];
  while (words.nextNode()) {
    const { data, parentElement } = words.currentNode as Text;
    if (data.trim() && isSeen(parentElement)) texts.push(data.trim());
  }
  const scrolls = (element: Element | null): boolean =>
    element !== null &&
    ((/auto|scroll/.test(getComputedStyle(element).overflowY) &&
      element.scrollHeight > element.clientHeight) ||
      scrolls(element.parentElement));
  const controls = seen('[role=button], [role=link], button, a').map((element) => {
    const { left, width, top, height } = element.getBoundingClientRect();
    const names = [element.getAttribute('data-testid'), element.ariaLabel, element.textContent];
    return { name: names.join(' '), x: left + width / 2, y: top + height / 2, stays: !scrolls(element) };
  });
  return {
    path: location.pathname,
    texts,
    controls,
    hasPicture: seen('canvas, iframe, img, svg, video').some((picture) => picture.clientWidth > 100),
    // Notices let presses through, so `isSeen`, which asks what a press would hit, doesn't find them.
    hasNotice: [...document.querySelectorAll('[role=alert], [role=dialog]')].some((box) =>
      box.checkVisibility(),
    ),
    isBusy: seen('[role=progressbar]:not([aria-valuenow])').some(isFifthInView),
  };
}

type View = ReturnType<typeof look>;

/** Colours that the platform prescribes: their contrast isn't checked. */
const GIVEN_COLOURS = ['#3ab876', '#2383d0'];

/** What shuts out people who see little, or use a keyboard or a screen reader. Runs in the page. */
async function findBarriers(givenColours: string[]) {
  const { violations } = await (window as unknown as { axe: typeof axe }).axe.run(
    { exclude: ['iframe'] },
    {
      iframes: false,
      resultTypes: ['violations'],
      runOnly: ['wcag2a', 'wcag2aa', 'wcag21a', 'wcag21aa'],
      rules: {
        // This rule reads texts that are side by side as one word.
        'label-content-name-mismatch': { enabled: false },
        // Browsers themselves let the keyboard reach areas that scroll.
        'scrollable-region-focusable': { enabled: false },
      },
    },
  );
  const serious = violations.filter(({ impact }) => impact === 'serious' || impact === 'critical');
  return serious.flatMap(({ id, nodes }) =>
    nodes
      .filter(({ any: [check] }) => {
        const { fgColor, bgColor } = check?.data ?? {};
        return !givenColours.includes(fgColor) && !givenColours.includes(bgColor);
      })
      .map(
        ({ html, any, all, none }) => `${id}: ${[...any, ...all, ...none][0]?.message} ${html.slice(0, 300)}`,
      ),
  );
}

/** Names of controls that lead away from a screen: first those that say so, then those that go forward. */
const WAYS = [
  /\b(back|close|cancel|exit|leave)\b/i,
  /\b(got it|skip|later|ok|okay|done|yes|no|continue|next|proceed|finish)\b/i,
];

class Visitor {
  readonly faults: string[] = [];
  private readonly errors: string[] = [];
  private home = '';
  /** Whether the address has changed since the last screen was opened */
  private hasMoved = false;

  constructor(
    private readonly app: App,
    private readonly page: Page,
    private readonly userName: string,
    private readonly answer?: (route: Route) => unknown,
  ) {
    page.on('framenavigated', () => {
      this.hasMoved ||= this.place !== this.home;
    });
    page.on('pageerror', (error) => this.errors.push(String(error)));
    page.on('console', (message) => {
      const text = message.text();
      if (message.type() === 'error' && !/^Failed to load resource/.test(text)) this.errors.push(text);
    });
  }

  private get place() {
    return new URL(this.page.url()).pathname;
  }

  /** Opens the home with servers that work; only then do they answer as the test wants. */
  async begin() {
    if (!this.answer) {
      const devTools = await this.page.context().newCDPSession(this.page);
      await devTools.send('Emulation.setSafeAreaInsetsOverride', { insets: INSETS });
    }
    await this.page.unrouteAll({ behavior: 'ignoreErrors' });
    await this.app.open();
    await this.page.waitForFunction(
      () => window.korvalScreens || document.querySelector('input[type=password]'),
    );
    if (await this.page.locator('input[type=password]').isVisible()) await this.app.signIn(this.userName);
    await this.page.waitForFunction(() => window.korvalScreens);
    await expect(this.page).toHaveURL(/TabTrigger/);
    this.home = this.place;
    await this.settled(PATIENCE);
    if (this.answer) await this.page.route(REQUESTS, this.answer);
    this.errors.length = 0;
  }

  private get isSilent() {
    return this.answer === servers['that stay silent'];
  }

  /** Whether the servers send real data */
  private get isAnswered() {
    return !this.answer || this.answer === servers['that write null for nothing and numbers as texts'];
  }

  private async settled(patience = this.isSilent ? 1000 : PATIENCE) {
    const end = Date.now() + patience;
    for (;;) {
      await this.page.waitForTimeout(150);
      const view = await this.page.evaluate(look);
      if (Date.now() > end || ((view.texts.length > 0 || view.hasPicture) && !view.isBusy)) return view;
    }
  }

  /** Checks accessibility only while the servers work: all other views are made of the same parts. */
  private async barriers(): Promise<string[]> {
    if (this.answer) return [];
    if (!(await this.page.evaluate(() => 'axe' in window))) await this.page.evaluate(axe.source);
    const find = () => this.page.evaluate(findBarriers, GIVEN_COLOURS);
    if ((await find()).length === 0) return [];
    // A dialog may still have been opening: look again.
    await this.page.waitForTimeout(500);
    return find();
  }

  private async hasLeft(path: string, patience = 800) {
    for (let waited = 0; waited < patience; waited += 80) {
      await this.page.waitForTimeout(80);
      if (this.place !== path) return true;
    }
    return false;
  }

  /** Leaves the screen by its own controls, as people would. Returns null, or what is wrong if that fails. */
  private async leave(path: string): Promise<string | null> {
    const tried = new Set<string>();
    const end = Date.now() + PATIENCE;
    while (Date.now() < end) {
      const { controls } = await this.page.evaluate(look);
      const open = controls.filter(({ name }) => !tried.has(name));
      const way = WAYS.map((words) => open.find(({ name }) => words.test(name))).find(Boolean);
      if (way) {
        tried.add(way.name);
        await this.page.mouse.click(way.x, way.y);
      } else {
        // Start over: a dialog may have covered a control when it was pressed.
        tried.clear();
        await this.closeWebApp();
      }
      if (await this.hasLeft(path)) return null;
    }
    return 'has no way back';
  }

  /** Web apps are closed by a button of their own. */
  private async closeWebApp() {
    for (const frame of this.page.frames().slice(1)) {
      const close = frame.getByRole('button', { name: /close|done|not now/i }).first();
      if (await close.isVisible().catch(() => false)) await close.click();
    }
  }

  /** The tabs of the home, which need no way back. */
  async visitTabs() {
    for (const tab of await this.page.getByTestId(/^main-tab-/).all()) {
      // The first press may only close a hint.
      await expect(async () => {
        await tab.click({ force: true });
        await expect(tab).toHaveAttribute('aria-selected', 'true', { timeout: 500 });
      }).toPass({ timeout: PATIENCE });
      const view = await this.settled();
      this.judge(`tab ${await tab.textContent()}`, view, await this.barriers());
    }
    await this.goHome();
  }

  async visit(key: string, params: object, name: string = key) {
    try {
      await this.meet(key, params, name);
    } catch (error) {
      // The page was reloaded, or stopped answering.
      this.faults.push(`${name}: ${String(error).slice(0, 300)}`);
      await this.begin();
    }
  }

  private async meet(key: string, params: object, name: string) {
    const before = this.place;
    this.hasMoved = false;
    const given = JSON.stringify(params).replaceAll('{origin}', new URL(this.page.url()).origin);
    await this.page.evaluate(
      ([name, text, nothing, goHome]) => {
        const functions: Record<string, () => void> = {
          [nothing]: () => undefined,
          [goHome]: () => window.korvalScreens?.open('HOME_VIEW'),
        };
        const revive = (_: string, value: any) => functions[value] ?? value;
        window.korvalScreens?.open(name as any, JSON.parse(text, revive));
      },
      [key, given, nothing, goHome],
    );
    const view = await this.settled();
    const problems = await this.barriers();
    // A screen that has nothing to show may have closed by itself.
    const hasOpened = this.hasMoved || view.hasNotice;
    const problem = view.path === before ? !hasOpened && 'does not open' : await this.leave(view.path);
    if (problem) problems.unshift(problem);
    if (this.judge(name, view, problems)) await this.goHome();
    else await this.begin();
  }

  private judge(name: string, view: View, problems: string[]) {
    const found = [...problems];
    if (view.texts.length === 0 && !view.hasPicture && !this.isSilent) found.push('shows nothing');
    if (view.isBusy && !this.isSilent) found.push('waits without end');
    const foot = this.page.viewportSize()!.height - INSETS.bottom;
    for (const { name, y, stays } of this.answer ? [] : view.controls) {
      if (stays && y > foot) found.push(`has "${name}" under the system's bar`);
    }
    if (view.texts.some((text) => UNREADABLE.test(text))) found.push('shows what nobody can read');
    if (this.isAnswered && view.texts.some((text) => FAILED.test(text))) found.push('says that it failed');
    found.push(...this.errors.splice(0));
    const texts = view.texts.join(' | ').slice(0, 500);
    if (found.length > 0) this.faults.push(`${name}: ${found.join('; ').slice(0, 900)} [${texts}]`);
    return found.length === 0;
  }

  private async goHome() {
    await this.page.evaluate(() => window.korvalScreens?.open('HOME_VIEW'));
    if (this.place !== this.home && !(await this.hasLeft(this.place))) await this.begin();
    if (this.place !== this.home) await this.begin();
  }
}

test.use({ contextOptions: { reducedMotion: 'reduce' } });

for (const [name, answer] of Object.entries(servers)) {
  for (const [userName, screens] of Object.entries(visits)) {
    test(`${userName} finds a way through every screen, with servers ${name}`, async ({ app, page }) => {
      test.setTimeout(400_000);
      const visitor = new Visitor(app, page, userName, answer);
      await visitor.begin();
      for (const [key, params] of Object.entries(screens)) {
        if (key === 'HOME_VIEW') await visitor.visitTabs();
        else if (key === 'MAXED_SINGLE_WIDGET_VIEW') {
          for (const widget of (await page.evaluate(() => window.korvalScreens?.widgets())) ?? []) {
            await visitor.visit(key, { key: Number(widget), ...widgetParams[widget] }, `${key} ${widget}`);
          }
        } else await visitor.visit(key, params);
      }
      expect(visitor.faults).toEqual([]);
    });
  }
}

test('every registered screen has its parameters', async ({ app, page }) => {
  await app.open();
  await app.signIn();
  await page.waitForFunction(() => window.korvalScreens);
  const registered = await page.evaluate(() => window.korvalScreens?.keys());
  const known = Object.values(visits).flatMap((screens) => Object.keys(screens));
  const missing = registered?.filter((key) => !known.includes(key));
  expect(missing, 'screens without a row in e2e/screenParameters.ts').toEqual([]);
});
