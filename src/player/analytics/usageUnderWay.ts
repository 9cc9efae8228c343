/** Requests that send usage, each with the id of its activity. They never reject. */
const underWay = new Map<Promise<unknown>, number>();

export function noteUsage(activityId: number, request: Promise<unknown>) {
  const end = request.catch(() => undefined);
  underWay.set(end, activityId);
  void end.then(() => underWay.delete(end));
}

/** Resolves once no usage of these activities is on its way to the server; without ids, of any activity. */
export function awaitUsage(...activityIds: (number | string)[]) {
  const ids = activityIds.map(String);
  const isAwaited = (activityId: number) => ids.length === 0 || ids.includes(String(activityId));
  return Promise.all([...underWay].flatMap(([end, activityId]) => (isAwaited(activityId) ? end : [])));
}
