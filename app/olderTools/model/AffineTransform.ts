import type { Point } from '../../../base/model/geometry';

type Row = [number, number, number];
/** Acts on the column (x, y, 1). */
export type Matrix = [Row, Row, Row];

const initial = { Sx: 1, Sy: 1, Tx: 0, Ty: 0, Theta: 0, bIsInv: false };

/** Scales, then turns, then moves, whatever was set first. */
export class AffineTransform {
  Sx = 1;
  Sy = 1;
  Tx = 0;
  Ty = 0;
  /** in radians, clockwise on a screen */
  Theta = 0;
  bIsInv = false;
  /** always the identity */
  TransformMat: Matrix = [
    [1, 0, 0],
    [0, 1, 0],
    [0, 0, 1],
  ];

  ResetTransform(): void {
    Object.assign(this, initial);
  }

  /** Takes over the numbers of another one, but not whether it is inverted. */
  SetTransform({ Sx, Sy, Tx, Ty, Theta }: AffineTransform): void {
    Object.assign(this, { Sx, Sy, Tx, Ty, Theta });
  }

  InvertTransform(): void {
    this.bIsInv = true;
  }

  SetScale(xScaleFactor: number, yScaleFactor: number, bConcat = false): void {
    this.Sx = bConcat ? this.Sx * xScaleFactor : xScaleFactor;
    this.Sy = bConcat ? this.Sy * yScaleFactor : yScaleFactor;
  }

  SetTranslation(xTranslation: number, yTranslation: number, bConcat = false): void {
    this.Tx = bConcat ? this.Tx + xTranslation : xTranslation;
    this.Ty = bConcat ? this.Ty + yTranslation : yTranslation;
  }

  SetRotation(rotation: number, bConcat = false): void {
    this.Theta = bConcat ? this.Theta + rotation : rotation;
  }

  /** A matrix for the caller: that of the present fields, or a copy of the stored one. */
  GetTransformMatrix(bGenerate = false): Matrix {
    if (!bGenerate) return copyOf(this.TransformMat);
    return this.bIsInv ? this.#inverse() : this.#forward();
  }

  /** Moves the point itself, and answers it. */
  TransformPoint<Moved extends Point>(point: Moved): Moved {
    const { x, y } = point;
    const [xRow, yRow] = this.GetTransformMatrix(true);
    const along = ([a, b, c]: Row) => a * x + b * y + c;
    return Object.assign(point, { x: along(xRow), y: along(yRow) });
  }

  #forward(): Matrix {
    const { Sx, Sy, Tx, Ty, Theta } = this;
    const [cos, sin] = [Math.cos(Theta), Math.sin(Theta)];
    return [
      [Sx * cos, -Sy * sin, Tx],
      [Sx * sin, Sy * cos, Ty],
      [0, 0, 1],
    ];
  }

  /** Undoes a turn and a move, but no scale. */
  #inverse(): Matrix {
    const { Tx, Ty, Theta } = this;
    const [cos, sin] = [Math.cos(Theta), Math.sin(Theta)];
    return [
      [cos, sin, -(Tx * cos + Ty * sin)],
      [-sin, cos, Tx * sin - Ty * cos],
      [0, 0, 1],
    ];
  }
}

const copyOf = (matrix: Matrix) => matrix.map((row) => [...row]) as Matrix;
