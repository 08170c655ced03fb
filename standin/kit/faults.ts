/** 'htmlError' is a gateway's error page. With 'replyLost' the request is carried out, but its reply never arrives. */
export type NetworkFault = 'offline' | 'htmlError' | 'unanswered' | 'replyLost';
export type Fault = NetworkFault | { status: number; body: object };

/** Undefined for the faults that give no reply. */
export function toFaultResponse(fault: Fault): Response | undefined {
  if (typeof fault === 'object') return Response.json(fault.body, { status: fault.status });
  if (fault !== 'htmlError') return undefined;
  return new Response('<html><h1>Server error</h1></html>', { status: 500, headers: { 'content-type': 'text/html' } });
}

export const whenAborted = (signal: AbortSignal) =>
  signal.aborted || new Promise((resolve) => signal.addEventListener('abort', resolve));
