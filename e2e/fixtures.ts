import { test as base, expect, type Page } from '@playwright/test';
import type { Received, Rule } from '../backend/control';
import { startTestServer, type TestServer } from './server';

export { expect };

/** The local back end as a test sees it. Paths are patterns: ":name" for one segment, a last "*" for the rest. */
export class BackEnd {
  private readonly origin: string;

  constructor(origin: string) {
    this.origin = origin;
  }

  private async post(path: string, body: object = {}): Promise<void> {
    await fetch(this.origin + path, { method: 'POST', body: JSON.stringify(body) });
  }

  reset = () => this.post('/control/reset');
  rule = (rule: Rule) => this.post('/control/rules', rule);

  /** Without `times`, all such requests until the test ends. */
  fail = (path: string, options: Partial<Rule> = {}) => this.rule({ path, status: 500, ...options });
  delay = (path: string, delay: number, options: Partial<Rule> = {}) =>
    this.rule({ path, delay, ...options });
  drop = (path: string, options: Partial<Rule> = {}) => this.rule({ path, drop: true, ...options });

  async received(path: string): Promise<Received[]> {
    const reply = await fetch(`${this.origin}/control/received?path=${encodeURIComponent(path)}`);
    return reply.json() as Promise<Received[]>;
  }
}

export interface RunSettings {
  PLATFORM?: 'android' | 'ios';
  ENV?: string;
  THEME_NAME?: string;
  AUTOMATION_LABELS?: 'true';
  TABLET?: 'true';
}

/** The app in its browser window. */
export class App {
  readonly page: Page;

  constructor(page: Page) {
    this.page = page;
  }

  /** `link` is the app link that opens it. */
  async open(settings: RunSettings = {}, link = ''): Promise<void> {
    const query = new URLSearchParams(Object.entries(settings).map(([key, value]) => [`run.${key}`, value]));
    if (link) query.set('link', link);
    await this.page.goto(`/?${query}`);
  }

  async signIn(userName = 'mila', password = 'Learn-1234'): Promise<void> {
    const passwordField = this.page.locator('input[type=password]');
    await this.page.locator('input:not([type=password])').first().fill(userName);
    await passwordField.fill(password);
    await passwordField.press('Enter');
  }

  /** Stands in for services that only phones have; the app hears messages of its own page. */
  private post(message: object): Promise<void> {
    return this.page.evaluate((posted) => window.postMessage(posted, window.location.origin), message);
  }

  openLink = (url: string) => this.post({ type: 'korval:link', url });

  /** "message" arrives while the app is open, "opened" is a tapped notice. */
  push = (
    message: { title?: string; body?: string; data?: object },
    event: 'message' | 'opened' = 'message',
  ) => this.post({ type: 'korval:push', event, ...message });

  screenshot = (name: string) => this.page.screenshot({ path: `test-results/screens/${name}.png` });
}

export const test = base.extend<{ app: App; backEnd: BackEnd }, { server: TestServer }>({
  // One back end for each worker, so that tests side by side never meet in its data.
  server: [
    // biome-ignore lint/correctness/noEmptyPattern: Playwright reads the fixtures from this pattern
    async ({}, use) => {
      const server = await startTestServer();
      await use(server);
      server.stop();
    },
    { scope: 'worker' },
  ],
  baseURL: ({ server }, use) => use(server.origin),
  backEnd: async ({ server }, use) => {
    const backEnd = new BackEnd(server.origin);
    await backEnd.reset();
    await use(backEnd);
  },
  // Asks for the back end so that every test begins with fresh data.
  app: ({ page, backEnd: _ }, use) => use(new App(page)),
});
