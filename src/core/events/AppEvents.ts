import { eventNames } from './eventNames';

type Handler = (...data: any[]) => void;
interface Binding {
  handler: Handler;
  context?: unknown;
}

class EventBus {
  private bindings = new Map<string, Binding[]>();

  constructor(names: readonly string[]) {
    for (const name of names) this.addEvent(name);
  }

  addEvent(name: string) {
    if (!this.bindings.has(name)) this.bindings.set(name, []);
  }

  bind(name: string, handler: Handler, context?: unknown) {
    this.bindings.set(name, [...(this.bindings.get(name) ?? []), { handler, context }]);
  }

  unbind(name: string, handler: Handler, context?: unknown) {
    const isOther = (binding: Binding) =>
      binding.handler !== handler || (context !== undefined && binding.context !== context);
    this.bindings.set(name, (this.bindings.get(name) ?? []).filter(isOther));
  }

  /** One broken listener keeps nothing from the others; its error is thrown on its own afterwards. */
  fire(name: string, ...data: any[]) {
    for (const { handler, context } of this.bindings.get(name) ?? []) {
      try {
        handler.apply(context, data);
      } catch (error) {
        setTimeout(() => {
          throw error;
        });
      }
    }
  }
}

export const AppEvents = new EventBus(eventNames);
