type DataKeys<Model> = {
  [Key in keyof Model]: Model[Key] extends (...args: any[]) => unknown ? never : Key;
}[keyof Model];

/**
 * What the server sends for a model: any field may be missing, and more may come than the app reads. `Own`
 * names the fields that come in another form than the model keeps, and those that it does not keep.
 */
export type ServerRecord<Model, Own extends object = object> = {
  [Key in Exclude<DataKeys<Model>, keyof Own>]?: Model[Key] | null;
} & { [Key in keyof Own]?: Own[Key] | null };
