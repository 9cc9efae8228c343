import { App, expect, test } from './fixtures';

test('a manager coaches somebody by skills, despite a server that fails at first, and the coaching is accepted', async ({
  app,
  backEnd,
  browser,
  page,
  server,
}) => {
  test.slow();
  await app.enter('jonas');
  await page.evaluate(() => window.korvalScreens?.open('MY_REPORTEES_VIEW'));
  await page.getByTestId('reportee-101').click();
  await page.getByRole('button', { name: 'Coach now' }).click();

  // `exact`: the other tabs stay in the page, too, and may have controls whose names contain these.
  const skill = (name: string) => page.getByRole('checkbox', { name, exact: true });
  const next = page.getByRole('button', { name: 'Next', exact: true });
  await skill('First aid').click();
  await next.click();
  await skill('Hydraulics').click();
  await page
    .getByTestId(/^coaching-module-/)
    .first()
    .click();
  await next.click();
  await page.getByTestId('coaching-review').fill('You keep calm when the weather turns.');

  await page.getByRole('button', { name: 'Back', exact: true }).click();
  await page.getByTestId('bottom-confirmation-cancel').click();
  await backEnd.fail('/svc/coaching/api/coaching', { method: 'PUT', times: 1 });
  await page.getByTestId('coaching-submit').click();
  await expect(page.getByText('The coaching couldn’t be saved')).toBeVisible();
  await page.getByTestId('coaching-submit').click();
  await expect(page.getByText('Your coaching has been sent')).toBeVisible();

  await page.getByRole('button', { name: 'Back', exact: true }).click();
  await expect(page.getByRole('button', { name: 'Waiting for acceptance' }).first()).toBeVisible();
  const sent = await backEnd.received('/svc/coaching/api/coaching');
  expect(sent.filter(({ method }) => method === 'POST')).toHaveLength(1);

  const context = await browser.newContext({ baseURL: server.origin });
  const learner = new App(await context.newPage());
  await learner.enter('mila');
  await learner.page.evaluate(() => window.korvalScreens?.open('COACHING_LIST_VIEW'));
  await learner.page.getByRole('button', { name: /^Begin now/ }).click();
  await expect(learner.page.getByText('Hydraulics').first()).toBeVisible();
  await learner.page.getByTestId('coaching-accept').click();
  await learner.page.getByRole('button', { name: /^Continue/ }).click();
  await expect(learner.page.getByRole('heading', { name: 'Feedback', exact: true })).toBeVisible();
  await expect(learner.page.getByText('Where you can grow')).toBeHidden();
  await context.close();
});

test('a press anywhere on a card picks its module', async ({ app, page }) => {
  await app.enter('jonas');
  await page.evaluate(() =>
    window.korvalScreens?.open('MODULE_SELECTION_SCREEN', { isNewSearchEnabled: true }),
  );
  const card = page.getByRole('checkbox', { name: 'Night climbs' });
  await card.click({ position: { x: 100, y: 200 } });
  await expect(card).toBeChecked();
});

test('a half-written coaching is no part of the next person’s', async ({ app, page }) => {
  const coach = (userId: number, userName: string) =>
    page.evaluate((reporteeItem) => window.korvalScreens!.open('COACHING_CREATION_VIEW', { reporteeItem }), {
      userId,
      userName,
    });
  const review = page.getByTestId('coaching-review').filter({ visible: true });
  const writeReview = () => page.getByRole('tab', { name: 'Feedback' }).filter({ visible: true }).click();
  await app.enter('jonas');
  await coach(101, 'Mila Andersen');
  await writeReview();
  await review.fill('You keep calm.');
  await coach(112, 'Kofi Mensah');
  await writeReview();
  await expect(review).toHaveValue('');
  await page.goBack();
  await expect(review).toHaveValue('You keep calm.');
});

test('a coaching that was saved only in part is there again after signing in anew, and is created only once', async ({
  app,
  backEnd,
  page,
}) => {
  const open = () =>
    page.evaluate(() =>
      window.korvalScreens!.open('COACHING_CREATION_VIEW', {
        reporteeItem: { userId: 101, userName: 'Mila Andersen' },
        metricType: [{ metricId: 1, metricName: 'Availability' }],
      }),
    );
  const fields = ['strength', 'opportunity', 'feedback'];
  await app.enter('jonas');
  await open();
  for (const field of fields) await page.getByTestId(`coaching-${field}`).fill(`My ${field}`);
  const chooser = page.waitForEvent('filechooser');
  await page.getByTestId('coaching-attachmentSVG').click();
  await (await chooser).setFiles('assets/icon.png');
  await page.getByRole('button', { name: 'Upload' }).click();
  await page.getByText('icon.png').waitFor();
  await page.getByRole('link', { name: 'Add Modules' }).click();
  await page.getByRole('checkbox').first().click();
  await page.getByTestId('modules-add').click();
  await page.getByTestId('coaching-confirmation').click();
  // The first request creates the coaching, the one that adds the rest fails because the session has ended.
  await backEnd.fail('/svc/coaching/api/coaching', { method: 'PUT', status: 401, body: {}, times: 1 });
  await page.getByTestId('coaching-submit').click();
  await page.getByTestId('alert').getByRole('button').click();
  await app.signIn('jonas');
  await page.waitForURL(/HomeTabTrigger/);
  await open();
  for (const field of fields) await expect(page.getByTestId(`coaching-${field}`)).toHaveValue(`My ${field}`);
  await page.getByTestId('coaching-confirmation').click();
  await page.getByTestId('coaching-submit').click();
  await page.waitForURL(/HomeTabTrigger/);
  const sent = await backEnd.received('/svc/coaching/api/coaching');
  expect(sent.map(({ method }) => method).filter((method) => method !== 'GET')).toEqual([
    'POST',
    'PUT',
    'PUT',
  ]);
  const { attachments, moduleMapping } = sent.at(-1)!.body;
  expect(attachments).toHaveLength(1);
  expect(moduleMapping).toContainEqual(expect.objectContaining({ metricId: null }));
});

test('an unsaved change to a coaching stays with its form, and never overwrites what was saved elsewhere since', async ({
  app,
  backEnd,
  page,
}) => {
  const coaching = '/svc/coaching/api/coaching';
  const feedback = page.getByTestId('coaching-feedback');
  const open = (more: object = {}) =>
    page.evaluate((params) => window.korvalScreens!.open('COACHING_CREATION_VIEW', params), {
      reporteeItem: { userId: 101, userName: 'Mila Andersen' },
      metricType: [{ metricId: 1, metricName: 'Availability' }],
      ...more,
    });
  await app.enter('jonas');
  await open();
  for (const field of ['strength', 'opportunity', 'feedback']) {
    await page.getByTestId(`coaching-${field}`).fill(`My ${field}`);
  }
  await page.getByTestId('coaching-confirmation').click();
  await page.getByTestId('coaching-submit').click();
  await page.waitForURL(/HomeTabTrigger/);
  const { coachingId } = (await backEnd.received(coaching)).find(({ method }) => method === 'PUT')!.body;
  const saved = { coachingId, userDetail: { coachingId } };

  await open(saved);
  await feedback.fill('Given up');
  await page.goBack();
  await page.getByRole('button', { name: 'Leave' }).click();
  await page.waitForURL(/HomeTabTrigger/);
  await open(saved);
  await expect(feedback).toHaveValue('My feedback');

  await feedback.fill('From here');
  await page.getByTestId('coaching-confirmation').click();
  await backEnd.fail(coaching, { method: 'PUT', status: 401, body: {}, times: 1 });
  await page.getByTestId('coaching-submit').click();
  await page.getByTestId('alert').getByRole('button').click();
  await app.signIn('jonas');
  await page.waitForURL(/HomeTabTrigger/);
  // In the meantime, another device has saved the coaching.
  const saveElsewhere = (texts: object) =>
    page.route(`**${coaching}?coachingId=*`, async (route) => {
      const record = await (await route.fetch()).json();
      Object.assign(record.session, texts);
      await route.fulfill({ json: record });
    });
  await saveElsewhere({ coachingTextFeedback: 'From elsewhere' });
  await open(saved);
  await expect(feedback).toHaveValue('From elsewhere');

  await feedback.fill('From here');
  await page.getByTestId('coaching-confirmation').click();
  await saveElsewhere({ coachingTextFeedback: 'Later', coachingStrength: 'Also later' });
  await page.getByTestId('coaching-submit').click();
  await page.waitForURL(/HomeTabTrigger/);
  const last = (await backEnd.received(coaching)).findLast(({ method }) => method === 'PUT');
  expect(last?.body.session).toMatchObject({
    coachingTextFeedback: 'From here',
    coachingStrength: 'Also later',
    coachingOpportunity: 'My opportunity',
  });

  // The server's replies may still lag behind what was just saved.
  await open(saved);
  await expect(feedback).toHaveValue('From here');
  await page.getByTestId('coaching-opportunity').fill('Another one');
  await page.getByTestId('coaching-confirmation').click();
  await page.getByTestId('coaching-submit').click();
  await page.waitForURL(/HomeTabTrigger/);
  const next = (await backEnd.received(coaching)).findLast(({ method }) => method === 'PUT');
  expect(next?.body.session).toMatchObject({
    coachingTextFeedback: 'From here',
    coachingOpportunity: 'Another one',
  });

  // Another service may hold null for a text that nobody has written.
  await saveElsewhere({ coachingStrength: null });
  await open(saved);
  await expect(page.getByTestId('coaching-strength')).toHaveValue('');
});

test('long KPI results are neither cut nor broken', async ({ app, page }) => {
  await page.route(/getMetric(sSummary|ValuesForUser)/, async (route) => {
    const response = await route.fetch();
    const body = (await response.text()).replaceAll(/"metric(Score|Value)":\d+/g, '"metric$1":14750123.5');
    await route.fulfill({ response, body });
  });
  await app.enter('jonas');
  await page.evaluate(() =>
    window.korvalScreens?.open('METRICS_VIEW', { reporteeItem: { userId: 101, userName: 'Mila Andersen' } }),
  );
  const results = page.getByText('14750123.5', { exact: true }).filter({ visible: true });
  for (const tab of ['Latest report', 'History']) {
    await page.getByRole('tab', { name: tab }).click();
    await results.first().waitFor();
    const isWhole = await results.evaluateAll((all) =>
      all.map((one) => one.scrollWidth <= one.clientWidth && one.clientHeight < 30),
    );
    expect(isWhole).not.toContain(false);
  }
  await page.unrouteAll({ behavior: 'ignoreErrors' });
});
