import { test as base, expect, type FrameLocator, type Page } from '@playwright/test';
import { notificationEventTypes } from '../src/models/notificationEventTypes';
import { type BackEnd, startBackEnd } from '../test/startBackEnd';

export { expect };

export interface RunSettings {
  PLATFORM?: 'android' | 'ios';
  ENV?: string;
  THEME_NAME?: string;
  AUTOMATION_LABELS?: 'true';
  TABLET?: 'true';
  MSAL_CLIENT_ID?: string;
  MEDIA_SERVER?: string;
}

/** The app in its browser window. */
export class App {
  readonly page: Page;

  constructor(page: Page) {
    this.page = page;
  }

  /** `link` is an app link to open the app with. */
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

  /** Opens the app, signs in and waits for the home. */
  async enter(userName?: string): Promise<void> {
    await this.open();
    await this.signIn(userName);
    await expect(this.page).toHaveURL(/HomeTabTrigger/);
  }

  /** Signs in on the page that this button opens in a window of its own. */
  async signOn(button = 'sign-on', userName = 'mila', password = 'Learn-1234'): Promise<void> {
    const opened = this.page.waitForEvent('popup');
    await this.page.getByTestId(button).click();
    const popup = await opened;
    await popup.getByLabel('user name').fill(userName);
    await popup.getByLabel('Password').fill(password);
    await popup.getByLabel('Password').press('Enter');
  }

  /** Stands in for services that only phones have: the app accepts their messages from its own page. */
  private post(message: object): Promise<void> {
    return this.page.evaluate((posted) => window.postMessage(posted, window.location.origin), message);
  }

  openLink = (url: string) => this.post({ type: 'korval:link', url });

  /** "message" arrives while the app is open, "opened" is a tapped notification. */
  push = (
    message: { title?: string; body?: string; data?: object },
    event: 'message' | 'opened' = 'message',
  ) => this.post({ type: 'korval:push', event, ...message });

  /** Taps a notification that has its details in one JSON text, as most have. Others go through `push`. */
  follow(
    eventType: keyof typeof notificationEventTypes,
    about: { entityId?: number; eventData?: object },
  ): Promise<void> {
    const details = { eventType: notificationEventTypes[eventType], ...about };
    return this.push({ data: { my_custom_data: JSON.stringify(details) } }, 'opened');
  }

  /** Turns the pages of the open document with the wheel, once no dialog is left to catch it. */
  async turnPages(from: number, to: number): Promise<void> {
    const place = this.page.getByTestId('carousel-thumb');
    await expect(this.page.getByTestId('modal-backdrop')).toHaveCount(0);
    await expect(place).toHaveText(String(from));
    await this.page.mouse.move(200, 400);
    for (let number = from + 1; number <= to; number++) {
      await this.page.mouse.wheel(0, 200);
      await expect(place).toHaveText(String(number));
    }
  }

  /**
   * The web page on the screen, once it can be pressed: a dialog that is still fading out would catch the
   * press, and Playwright does not notice what covers a frame.
   */
  async webPage(frame = 'iframe[title]'): Promise<FrameLocator> {
    await expect(this.page.getByTestId('modal-backdrop')).toHaveCount(0);
    return this.page.frameLocator(frame);
  }

  /** Replaces every text as translating browsers do: Chrome with elements, Safari with new texts. */
  translate = (browser: 'Chrome' | 'Safari') =>
    this.page.evaluate((isChrome) => {
      const walker = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
      const texts: Text[] = [];
      while (walker.nextNode()) texts.push(walker.currentNode as Text);
      for (const text of texts) {
        const translated = text.data.toUpperCase();
        const font = document.createElement('font');
        font.append(translated);
        text.replaceWith(isChrome ? font : translated);
      }
    }, browser === 'Chrome');

  /** Goes back in the browser once dialogs have faded out: otherwise, they would react to Back instead. */
  async goBack(): Promise<void> {
    await expect(this.page.getByTestId('modal-backdrop')).toHaveCount(0);
    await this.page.goBack();
  }

  screenshot = (name: string) => this.page.screenshot({ path: `test-results/screens/${name}.png` });
}

export const test = base.extend<{ app: App; backEnd: BackEnd }, { server: BackEnd }>({
  // One back end for each worker, so that tests that run at the same time never share data.
  server: [
    // biome-ignore lint/correctness/noEmptyPattern: Playwright reads the fixtures from this pattern
    async ({}, use) => {
      const server = await startBackEnd('dist/web');
      await use(server);
      server.stop();
    },
    { scope: 'worker' },
  ],
  baseURL: ({ server }, use) => use(server.origin),
  backEnd: async ({ server, browser, context }, use) => {
    await server.reset();
    await use(server);
    // Windows of other people that a test leaves open would keep sending, and slow the next tests down.
    for (const other of browser.contexts()) if (other !== context) await other.close();
  },
  // Asks for the back end so that every test begins with fresh data.
  app: ({ page, backEnd: _ }, use) => use(new App(page)),
});
