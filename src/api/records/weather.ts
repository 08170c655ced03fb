// Temperatures are in °C, humidity and `probPrecip` in percent, wind speed in m/s.
// `weatherCode`: 1 sunny, 2 cloudy, 3 rain, 4 snow, 5 sleet.

export interface WeatherObservation {
  locationName: string;
  temp: number;
  weatherCode: number;
  humidity: number;
  /** 0 calm, 1 to 16 from north-north-east clockwise to north. */
  windDirection: number;
  windSpeed: number;
  /** Estimated from a forecast. */
  isForecast: boolean;
}

export interface EventDayWeather {
  eventId: number;
  pointName: string;
  initialTime: string;
  /** Forecast code, 100 to 414. */
  weatherTelop: number;
  maxTemp: number;
  minTemp: number;
  probPrecip: number;
  /** Empty: no forecast. The elements are never read. */
  forecasts: unknown[];
}

export interface EventHourWeather {
  pointName: string;
  initialTime: string;
  /** The fields from here to `windSpeed` are for the event's start time. */
  weatherCode: number;
  temp: number;
  probPrecip: number;
  humidity: number;
  windDirection: number;
  windSpeed: number;
  /** By the hour, in time order; empty: no forecast. */
  forecasts: HourForecast[];
}

export interface HourForecast {
  forecastTime: string;
  temp: number;
  weatherCode: number;
  probPrecip: number;
}

// Request bodies
