// Stands in for the part of React Native that draws: keeps the app's tree of views, and presses them.
const ROOT = 1;
const frame = { x: 0, y: 0, width: 390, height: 844 };

export function createScreen() {
  let handle = () => {};
  let views = [];
  const measured = new Set();

  const clone = (node, props, children = node.children) => ({
    ...node,
    props: { ...node.props, ...props },
    children: [...children],
  });
  const all = (nodes = views) => nodes.flatMap((node) => [node, ...all(node.children)]);

  /** Sends new views their size, which is the same for all. */
  function layOut() {
    for (const { tag, name, props, instance } of all()) {
      if (measured.has(tag)) continue;
      measured.add(tag);
      const send = (event, details) => setTimeout(() => handle(instance, event, details));
      if (props.onLayout) send('topLayout', { layout: frame, target: tag });
      if (name === 'ModalHostView' && props.visible) send('topShow', {});
      if (name === 'RNCSafeAreaProvider') {
        send('topInsetsChange', { frame, insets: { top: 47, left: 0, right: 0, bottom: 34 } });
      }
    }
  }

  const measure = (...given) => {
    const done = given.findLast((value) => typeof value === 'function');
    done(0, 0, frame.width, frame.height, 0, 0);
  };

  const uiManager = {
    createNode: (tag, name, _root, props, instance) => ({
      tag,
      name,
      props: { ...props },
      instance,
      children: [],
    }),
    cloneNode: (node) => clone(node),
    cloneNodeWithNewChildren: (node, children = []) => clone(node, {}, children),
    cloneNodeWithNewProps: (node, props) => clone(node, props),
    cloneNodeWithNewChildrenAndProps: (node, ...given) =>
      clone(node, given.at(-1), given.length > 1 ? given[0] : []),
    createChildSet: () => [],
    appendChild: (parent, child) => void parent.children.push(child),
    appendChildToSet: (set, child) => void set.push(child),
    completeRoot: (_root, set) => {
      views = set;
      layOut();
    },
    registerEventHandler: (handler) => {
      handle = handler;
    },
    measure,
    measureInWindow: measure,
    measureLayout: measure,
    getBoundingClientRect: () => [0, 0, frame.width, frame.height],
    unstable_DefaultEventPriority: 32,
    unstable_DiscreteEventPriority: 2,
    unstable_ContinuousEventPriority: 8,
    unstable_IdleEventPriority: 268435456,
    unstable_getCurrentEventPriority: () => 32,
  };
  for (const name of [
    'configureNextLayoutAnimation',
    'sendAccessibilityEvent',
    'findNodeAtPoint',
    'findShadowNodeByTag_DEPRECATED',
    'setNativeProps',
    'dispatchCommand',
    'compareDocumentPosition',
    'setIsJSResponder',
  ]) {
    uiManager[name] = () => undefined;
  }

  const find = (id) => all().find(({ props }) => props.testID === id || props.nativeID === id);
  const textsOf = (nodes) =>
    all(nodes).flatMap(({ props }) => (typeof props.text === 'string' ? [props.text] : []));

  return {
    uiManager,
    root: ROOT,
    find,
    texts: () => textsOf(),
    textOf: (id) => find(id)?.props.text,
    type(id, text) {
      const { instance, tag } = find(id);
      handle(instance, 'topChange', { text, eventCount: 1, target: tag });
    },
    /** Presses a view as a screen reader does, which needs no place on the screen. */
    press(id) {
      const { instance, tag } = find(id);
      handle(instance, 'topClick', { target: tag });
    },
  };
}
