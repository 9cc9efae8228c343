// Stands in for the thread that runs animations: animated values keep what they are given and reach their
// goal at once. Nothing else runs there.
export function installAnimations(world) {
  const wrap = (value) => ({ __serializableRef: true, value });
  const open = (reference) => reference?.value;

  const worklets = new Proxy(
    {
      createSerializableArray: (items) => wrap(items.map(open)),
      createSerializableObject: (fields) =>
        wrap(Object.fromEntries(Object.entries(fields).map(([name, field]) => [name, open(field)]))),
      createShareable: (_thread, initial) => ({ initial: open(initial) }),
      createSynchronizable: (initial) => ({ initial }),
      runOnUISync: () => undefined,
    },
    {
      get: (known, name) =>
        known[name] ?? (String(name).startsWith('createSerializable') ? wrap : () => undefined),
    },
  );

  const settle = (value) => {
    if (typeof value !== 'function' || !value.__isAnimationDefinition) return value;
    const animation = value();
    animation.callback?.(true, animation.toValue);
    return animation.toValue;
  };

  Object.assign(world, {
    __workletsModuleProxy: worklets,
    __synchronizableUnpacker: (reference) => reference,
    __shareableGuestUnpacker: (_thread, { initial }) => {
      let current = initial;
      const animated = {
        _isReanimatedSharedValue: true,
        get value() {
          return current;
        },
        set value(next) {
          current = settle(next);
        },
        get: () => current,
        set: (next) => {
          animated.value = typeof next === 'function' && !next.__isAnimationDefinition ? next(current) : next;
        },
        modify: (change) => {
          current = change(current);
        },
        addListener() {},
        removeListener() {},
      };
      return animated;
    },
    __reanimatedModuleProxy: new Proxy(
      {},
      { get: (_, name) => () => (name === 'getSettledUpdates' ? [] : undefined) },
    ),
  });
}
