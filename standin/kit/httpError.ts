/** Thrown by a handler to reply with this status and JSON body. */
export class HttpError extends Error {
  status: number;
  body: object;
  constructor(status: number, body: object = {}) {
    super(`refused: ${status} ${JSON.stringify(body)}`);
    this.status = status;
    this.body = body;
  }
}

/** Without a message, the app picks its own text from the status. */
export function refuse(status: number, message?: string): never {
  throw new HttpError(status, message ? { message } : {});
}

export const orNotFound = <Value>(value: Value | undefined | null): Value => value ?? refuse(404);
