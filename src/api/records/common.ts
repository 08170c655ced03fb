// The server's nullable values: `Valid: false` means null, and the value is then '', 0 or false.

export interface NullString {
  Valid: boolean;
  String: string;
}

export interface NullInt64 {
  Valid: boolean;
  Int64: number;
}

export interface NullFloat64 {
  Valid: boolean;
  Float64: number;
}

export interface NullBool {
  Valid: boolean;
  Bool: boolean;
}

/** The body of an error reply; some screens compare `message` literally. */
export interface ErrorBody {
  message?: string;
  code?: number;
}

/** One validation error; the 422 reply to an account request is a list of these. */
export interface FieldError {
  fieldNames: string[];
  message: string;
}

/** A text to show to the user. */
export interface MessageBody {
  message: string;
}

/** A picked file with its name and MIME type. */
export type FilePart = Blob;
